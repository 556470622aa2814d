// An old version counted its ads in an encrypted file of its own. Its counters are taken over once, and the file goes. Without
// the beginning of that version's key, which no program carries, the file is left alone.
#pragma once
#include "engine/object/Component.h"
#include <filesystem>

struct LegacyAdData {
    int PayingInterstitialCount = 0, PayingRewardedVideoCount = 0;
    float PlayerLTV = 0;
    int AdsMissCounter = 0;
    FIELDS(LegacyAdData, NoBase, PayingInterstitialCount, PayingRewardedVideoCount, PlayerLTV, AdsMissCounter)
};

class OldAdDataMigration : public Component {
public:
    bool disableMigration = false;
    std::string EncryptionKeyPrefix, packageIdentifier;  // together the key

    void TryMigrate() const;
    static std::string DecryptLegacy(std::string_view file, std::string key);

    FIELDS(OldAdDataMigration, Component, disableMigration, EncryptionKeyPrefix, packageIdentifier)

protected:
    void OnCreate() override { TryMigrate(); }

private:
    void Migrate(const std::filesystem::path&) const;
};
