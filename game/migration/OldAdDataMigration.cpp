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

REGISTER(OldAdDataMigration);

static constexpr auto MigrationFlagKey = "OldAdDataMigrated", OldFileName = "adData.dat";

/// Its first 16 bytes are the vector.
std::string OldAdDataMigration::DecryptLegacy(std::string_view file, std::string key) {
    key.resize(32, ' ');
    std::string bytes = Encryption::FromBase64(file);
    return Encryption::Decrypt(std::string_view(bytes).substr(std::min<std::size_t>(16, bytes.size())), key, std::string_view(bytes).substr(0, 16));
}

void OldAdDataMigration::Migrate(const std::filesystem::path& file) const {
    std::string text{std::istreambuf_iterator(std::ifstream(file).rdbuf()), {}};
    SavedValues whole(fmt::format("{{\"Value\":{}}}", DecryptLegacy(text, EncryptionKeyPrefix + packageIdentifier)));
    LegacyAdData old;
    std::string problem;
    if (!whole.Read("Value", old, problem)) throw std::runtime_error(problem);
    AdsHelper::TakeCounters(old.PayingInterstitialCount, old.PayingRewardedVideoCount, old.PlayerLTV, old.AdsMissCounter);
}

/// The old file goes once the disk has what it said.
void OldAdDataMigration::TryMigrate() const {
    auto& folder = Application::Get().GetOptions().data;
    if (disableMigration || EncryptionKeyPrefix.empty() || folder.empty() || Preferences::Plain().GetInt(MigrationFlagKey) == 1) return;
    Preferences::Plain().SetInt(MigrationFlagKey, 1);
    auto file = folder / OldFileName;
    if (!std::filesystem::exists(file)) return;
    try {
        Migrate(file);
        if (Statics<PreferenceFile>().CommitAndSync()) std::filesystem::remove(file);
    } catch (const std::exception& problem) {
        Log::Error("[Migration] Error during legacy data migration: {}", problem.what());
    }
}
