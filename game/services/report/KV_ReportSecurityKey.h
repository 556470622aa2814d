// The keys that encrypt error reports. A release makes a new key for each report, and sends it along, encrypted with the
// support's public key: tools/read-report reads such reports. Any other build has one key for all its reports, in
// build/.../report.key beside the program, and only the owner of that file can read them.
#pragma once
#include "engine/object/ConfigAsset.h"

class KV_ReportSecurityKey : public ConfigAsset {
public:
    std::string encryptionKey, iv;  // Base64 of 32 and 16 bytes, of the latest report
    std::string supportKey;         // Base64, as in a PEM file; empty: the one that CMake was given, ASHWALK_SUPPORT_KEY

    /// Makes the keys for a new report. Returns the line that precedes it in the file: both keys, encrypted for the support, or
    /// nothing if there is no supportKey.
    std::string BeginReport();
    bool CanSupportRead() const { return !supportKey.empty(); }

    const std::string& EncryptionKey() const { return encryptionKey; }
    const std::string& IV() const { return iv; }
    void GenerateKeys();

    FIELDS(KV_ReportSecurityKey, ConfigAsset, encryptionKey, iv, supportKey)
    void FindMistakes(Mistakes&) const;

protected:
    void OnEnable() override;

private:
    void LoadOwn();
};
