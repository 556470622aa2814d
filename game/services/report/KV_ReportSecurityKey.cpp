#include "game/services/report/KV_ReportSecurityKey.h"
#include "engine/data/Registry.h"
#include "engine/system/Folders.h"
#include "game/services/report/Encryption.h"
#include <filesystem>
#include <fstream>

REGISTER(KV_ReportSecurityKey);

void KV_ReportSecurityKey::GenerateKeys() {
    encryptionKey = Encryption::ToBase64(Encryption::MakeRandomBytes(32));
    iv = Encryption::ToBase64(Encryption::MakeRandomBytes(16));
}

/// Only the program's owner may read the file. Two programs that make one at the same time agree on the first.
void KV_ReportSecurityKey::Load() {
    if (!encryptionKey.empty()) return;
    namespace fs = std::filesystem;
    const fs::path file = Folders::Made() / "report.key", fresh = file.string() + Encryption::ToHex(Encryption::MakeRandomBytes(4));
    if (!fs::exists(file)) {
        GenerateKeys();
        std::ofstream(fresh).flush();
        fs::permissions(fresh, fs::perms::owner_read | fs::perms::owner_write);
        std::ofstream(fresh) << encryptionKey << ' ' << iv << '\n';
        std::error_code isThereNow;
        fs::create_hard_link(fresh, file, isThereNow);
        fs::remove(fresh);
    }
    std::ifstream(file) >> encryptionKey >> iv;
}
