// What error reports are encrypted with: each has a key of its own. A release carries the support's public key, and sends the
// report's along, encrypted with that: tools/read-report. Any other build keeps one key for all its reports beside the
// program, in build/.../report.key, and only whoever has that file can read them.
#pragma once
#include "engine/object/ConfigAsset.h"

class KV_ReportSecurityKey : public ConfigAsset {
public:
    std::string encryptionKey, iv;  // Base64 of 32 and 16 bytes, of the latest report
    std::string supportKey;         // Base64, as in a PEM file; empty: the one that CMake was given, ASHWALK_SUPPORT_KEY

    /// The keys for a new report, and the line that goes before it: both keys as only the support can read them, if it can at all.
    std::string BeginReport();
    bool CanSupportRead() const { return !supportKey.empty(); }

    const std::string& EncryptionKey() const { return encryptionKey; }
    const std::string& IV() const { return iv; }
    void GenerateKeys();

    FIELDS(KV_ReportSecurityKey, ConfigAsset, encryptionKey, iv, supportKey)

protected:
    void OnEnable() override;

private:
    void LoadOwn();
};
