// What error reports are encrypted with. Each build has its own, made at its first report and kept beside the program: whoever has the
// file build/.../report.key can read the reports of that build, and nobody else.
#pragma once
#include "engine/object/ConfigAsset.h"

class KV_ReportSecurityKey : public ConfigAsset {
public:
    std::string encryptionKey, iv;  // Base64 of 32 and 16 bytes; empty: the build's own

    const std::string& EncryptionKey() { return Load(), encryptionKey; }
    const std::string& IV() { return Load(), iv; }
    void GenerateKeys();

    FIELDS(KV_ReportSecurityKey, ConfigAsset, encryptionKey, iv)

private:
    void Load();
};
