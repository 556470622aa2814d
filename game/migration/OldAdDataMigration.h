// Takes over the ad counters that an old version kept in an encrypted file of its own, once, and then deletes that file. Without
// EncryptionKeyPrefix, the secret part of that version's key, which is not shipped with the game, the file is left alone.
#pragma once
#include "engine/object/Component.h"
#include <filesystem>

struct LegacyAdData {
    int PayingInterstitialCount = 0, PayingRewardedVideoCount = 0;
    float PlayerLTV = 0;
    int AdsMissCounter = 0;
    std::string BannerSDK, InterstitialSDK, RewardedVideoSDK, SDKs;
    float InterstitialCooldown = 0, RewardedVideoCooldown = 0, BufferCheckInterval = 0;  // seconds
    FIELDS(LegacyAdData, NoBase, PayingInterstitialCount, PayingRewardedVideoCount, PlayerLTV, AdsMissCounter, BannerSDK, InterstitialSDK,
           RewardedVideoSDK, SDKs, InterstitialCooldown, RewardedVideoCooldown, BufferCheckInterval)
    static LegacyAdData FromJson(const std::string&);
};

struct OldAdDataMigration {
    static void TryMigrate(const std::string& key);
    static std::string DecryptLegacy(std::string_view file, std::string key);
    static void ApplyMapping(const LegacyAdData&);
    static void TryDeleteOldFile(const std::filesystem::path&);
};

class MigrationInitializer : public Component {
public:
    bool disableMigration = false;
    std::string EncryptionKeyPrefix, packageIdentifier;  // together they are the file's key

    void TryMigrate() const;

    FIELDS(MigrationInitializer, Component, disableMigration, EncryptionKeyPrefix, packageIdentifier)
    OPERATIONS(MigrationInitializer, TryMigrate)

protected:
    void OnCreate() override { TryMigrate(); }
};
