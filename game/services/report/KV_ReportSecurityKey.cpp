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

void KV_ReportSecurityKey::OnEnable() {
    if (supportKey.empty()) supportKey = ASHWALK_SUPPORT_KEY;
}

void KV_ReportSecurityKey::FindMistakes(Mistakes& mistakes) const {
    try {
        if (CanSupportRead()) Encryption::Seal("any", Encryption::FromBase64(supportKey));
    } catch (const std::exception& error) {
        mistakes.Add("supportKey", error.what());
    }
}

std::string KV_ReportSecurityKey::BeginReport() {
    using namespace Encryption;
    if (!CanSupportRead()) {
        LoadOwn();
        return "";
    }
    GenerateKeys();
    return ToBase64(Seal(FromBase64(encryptionKey) + FromBase64(iv), FromBase64(supportKey))) + '\n';
}

/// Reads the key of this build, or makes its file, which only the program's owner may read. If two programs make it at the same
/// time, both take the first; a file that a full disk has left empty is replaced.
void KV_ReportSecurityKey::LoadOwn() {
    if (!encryptionKey.empty()) return;
    namespace fs = std::filesystem;
    const fs::path file = Folders::Made() / "report.key", fresh = file.string() + Encryption::ToHex(Encryption::MakeRandomBytes(4));
    auto read = [&] { return bool(std::ifstream(file) >> encryptionKey >> iv); };
    if (read()) return;
    GenerateKeys();
    std::ofstream(fresh).flush();
    fs::permissions(fresh, fs::perms::owner_read | fs::perms::owner_write);
    bool isWritten = bool(std::ofstream(fresh) << encryptionKey << ' ' << iv << '\n' << std::flush);
    std::error_code isThereNow;
    if (isWritten && !read()) {
        fs::remove(file, isThereNow);
        fs::create_hard_link(fresh, file, isThereNow);
    }
    fs::remove(fresh);
    if (isWritten && read()) return;
    encryptionKey.clear();
    throw std::runtime_error(file.string() + " can't be written");
}
