#include "game/migration/OldAdDataMigration.h"
#include "engine/data/Registry.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/save/SavedValues.h"
#include "game/services/report/Encryption.h"
#include <fmt/format.h>
#include <fstream>

REGISTER(MigrationInitializer);

static constexpr auto MigrationFlagKey = "OldAdDataMigrated", OldFileName = "adData.dat";

void MigrationInitializer::TryMigrate() const {
    if (disableMigration) return Log::Info("[MigrationInitializer] Migration disabled via Inspector.");
    if (EncryptionKeyPrefix.empty() || Application::Get().GetOptions().data.empty()) return;
    Log::Info("[MigrationInitializer] Starting legacy ad data migration...");
    OldAdDataMigration::TryMigrate(EncryptionKeyPrefix + packageIdentifier);
    Log::Info("[MigrationInitializer] Legacy migration step completed.");
}

/// The old file is deleted only after its counters have reached the disk.
void OldAdDataMigration::TryMigrate(const std::string& key) {
    if (Preferences::Plain().GetInt(MigrationFlagKey) == 1) return;
    Preferences::Plain().SetInt(MigrationFlagKey, 1);
    auto file = Application::Get().GetOptions().data / OldFileName;
    if (!std::filesystem::exists(file)) return Log::Info("[Migration] No legacy ad data file found.");
    try {
        std::string json = DecryptLegacy(std::string{std::istreambuf_iterator(std::ifstream(file).rdbuf()), {}}, key);
        if (json == "null") return Log::Warning("[Migration] Deserialized LegacyAdData is null.");
        auto old = LegacyAdData::FromJson(json);
        Log::Info("[Migration] Legacy data deserialized successfully.");
        ApplyMapping(old);
        if (Statics<PreferenceFile>().CommitAndSync()) TryDeleteOldFile(file);
        Log::Info("[Migration] Legacy ad data migrated.");
    } catch (const std::exception& problem) {
        Log::Error("[Migration] Error during legacy data migration: {}", problem.what());
    }
}

/// The first 16 bytes of the decoded file are the initialization vector.
std::string OldAdDataMigration::DecryptLegacy(std::string_view file, std::string key) {
    key.resize(32, ' ');
    std::string bytes = Encryption::FromBase64(file);
    return Encryption::Decrypt(std::string_view(bytes).substr(std::min<std::size_t>(16, bytes.size())), key, std::string_view(bytes).substr(0, 16));
}

LegacyAdData LegacyAdData::FromJson(const std::string& json) {
    LegacyAdData old;
    std::string problem;
    if (!SavedValues(fmt::format("{{\"Value\":{}}}", json)).Read("Value", old, problem)) throw std::runtime_error(problem);
    return old;
}

void OldAdDataMigration::ApplyMapping(const LegacyAdData& old) {
    Log::Info("[Migration] LegacyAdData values: PayingInterstitialCount={}, PayingRewardedVideoCount={}, PlayerLTV={}, AdsMissCounter={}, BannerSDK='{}', "
              "InterstitialSDK='{}', RewardedVideoSDK='{}', SDKs='{}', InterstitialCooldown={}, RewardedVideoCooldown={}, BufferCheckInterval={}",
              old.PayingInterstitialCount, old.PayingRewardedVideoCount, old.PlayerLTV, old.AdsMissCounter, old.BannerSDK, old.InterstitialSDK,
              old.RewardedVideoSDK, old.SDKs, old.InterstitialCooldown, old.RewardedVideoCooldown, old.BufferCheckInterval);
    MigratedData data{old.PayingInterstitialCount, old.PayingRewardedVideoCount, old.AdsMissCounter, old.PlayerLTV};
    AdsHelper::TakeCounters(data);
    Log::Info("[Migration] MigratedData after mapping: Migrated_Count_Interstitials={}, Migrated_Count_RewardedVideos={}, Migrated_Count_LTV={}, "
              "Migrated_Count_AdsMiss={}",
              data.Migrated_Count_Interstitials, data.Migrated_Count_RewardedVideos, data.Migrated_Count_LTV, data.Migrated_Count_AdsMiss);
}

void OldAdDataMigration::TryDeleteOldFile(const std::filesystem::path& file) {
    std::error_code problem;
    if (std::filesystem::remove(file, problem)) Log::Info("[Migration] Deleted legacy ad data file.");
    else Log::Warning("[Migration] Could not delete legacy file: {}", problem.message());
}
