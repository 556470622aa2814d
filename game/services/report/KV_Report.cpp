/*
 * Turns the player's progress into an encrypted file, offers it for mailing, and tells him the
 * outcome. SendReport runs the steps in order: WriteFile, then the share sheet, then Tell; if the
 * file can't be written, a warning ends it before the sheet opens. The key store has to begin a
 * report before Encrypt runs, since that sets the keys Encrypt reads. On the loading screen,
 * ReportAndGoOn wraps the same steps and holds back the ready flag meanwhile.
 */
#include "game/services/report/KV_Report.h"
#include "engine/services/Accounts.h"
#include "engine/services/Sharing.h"
#include "engine/system/Application.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/save/KV_IDGenerator.h"
#include "game/save/cloud/SaveOthers.h"
#include "game/services/report/Encryption.h"
#include "game/services/report/KV_ReportSecurityKey.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"
#include <SDL2/SDL_platform.h>
#include <unistd.h>
#include <cstdlib>
#include <fstream>

REGISTER(CountryNames);
REGISTER(KV_Report);
REGISTER(KV_ReportLoading);

// ---- about the device

static std::string GetDeviceName() {
    char name[256] = "";
    // The last byte is kept out of reach and stays zero, as a name that is cut off may come
    // without its own end.
    return gethostname(name, sizeof name - 1) == 0 && *name ? name : "Unknown";
}

static std::string GetDeviceModel() {
    std::string model;
    // Without this file getline reads nothing, and the model stays empty.
    std::getline(std::ifstream("/sys/class/dmi/id/product_name"), model);
    return model.empty() ? "Unknown" : model;
}

/// The code of the player's country: "GB" of "en_GB.UTF-8".
static std::string GetRegion() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        std::string locale = value ? value : "";
        // The first variable that isn't empty decides, even if it names no country: "C.UTF-8"
        // gives "", and LANG is no longer asked. Only a language of two letters before the '_'
        // fits.
        if (!locale.empty()) return locale.find('_') == 2 ? locale.substr(3, 2) : "";
    }
    return "";
}

std::string KV_Report::GetCountryFromRegionInfo() const {
    auto* name = countries->names.Find(GetRegion());
    return name ? *name : "Unknown";
}

// ---- the mail and its file

std::string KV_Report::GetSubject() { return fmt::format("(ASHWALK - {}) Game Error Report", SDL_GetPlatform()); }

std::string KV_Report::GenerateReportString() const {
    return fmt::format("{}\n\n-----------\nApp Version: {}\nPlatform: {}\nDevice: {}\nModel: {}\nCountry: {}\nUser ID: {}\nCloud Save ID: {}", reportText.Get(),
                       Application::version, SDL_GetPlatform(), GetDeviceName(), GetDeviceModel(), GetCountryFromRegionInfo(), KV_IDGenerator::KV_ID(),
                       Statics<PlayerAuthentication>().GetPlayerId());
}

std::string KV_Report::Encrypt(const std::string& plain) const {
    using namespace Encryption;
    // The store keeps its keys as Base64, while AES needs the 32 and 16 bytes themselves; the
    // result is Base64 again, so the file is plain text.
    return ToBase64(Encryption::Encrypt(plain, FromBase64(keyStore->EncryptionKey()), FromBase64(keyStore->IV())));
}

std::filesystem::path KV_Report::WriteFile() const {
    auto& folder = Application::Get().GetOptions().data;
    if (folder.empty()) throw std::runtime_error("this game keeps nothing");
    looseValues->SaveData();
    SavedValues all;
    all.SetJson("saveData", cloudSave->GetSaveData().Write());
    auto file = folder / "report.data";
    // Has to come before Encrypt, as it makes or loads the keys. With a support key it returns a
    // line of its own for the top of the file, else nothing, and the file is the encrypted text
    // alone.
    std::string keys = keyStore->BeginReport();
    // The flush brings out a full disk while the stream's state can still be tested; without it
    // the error would come in the destructor, unseen.
    bool isWritten = bool(std::ofstream(file, std::ios::trunc) << keys << Encrypt(all.Write()) << std::flush);
    if (!isWritten) throw std::runtime_error(fmt::format("{} can't be written", file.string()));
    return file;
}

// ---- sending it

/// The path with "~" in place of the player's home folder.
static std::string ShortPath(const std::filesystem::path& file) {
    const char* home = std::getenv("HOME");
    std::string path = std::filesystem::absolute(file).string();
    // The added '/' keeps "/home/me" from matching "/home/meg/report.data";
    // "/home/me/x/report.data" becomes "~/x/report.data".
    return home && *home && path.starts_with(std::string(home) + '/') ? "~" + path.substr(std::string_view(home).size()) : path;
}

Task<> KV_Report::SendReport() {
    std::filesystem::path file;
    try {
        file = WriteFile();
    } catch (const std::exception& error) {
        Log::Warning("[KV_Report] {}", error.what());
        co_return UIWarnings::ShowWarn(failed.Get());
    }
    ShareSheet sheet{.recipient = supportAddress, .subject = GetSubject(), .text = GenerateReportString(),
                     .attachments = {file.string()}, .preferredTargets = mailPrograms};
    auto target = co_await sheet.Open();
    // Without a target nothing was sent, so that case comes first; whether the support can read
    // the file matters only after that.
    Tell((!target ? kept : keyStore->CanSupportRead() ? mailed : unreadable).Get(ShortPath(file)));
}

void KV_Report::Tell(const std::string& text) const {
    PopupConfirmData told;
    told.Title = title.Get();
    told.Description = text;
    told.PositiveButton = fine.Get();
    told.DisableNegativeButton = true;
    // The lambda holds its own copy of the message, so it doesn't depend on this call's local
    // variable.
    LevelBreak::Ask(Occasion::News, Moment::OverThis, {this, [told] { TheInterface().openConfirm->Raise(told); }});
}

void KV_ReportLoading::OnFirstFrame() {
    ready->SetValue(true);
    After(this, secondsToOffer, Clock::Real, [this] { if (offer) offer->SetActive(true); });
}

Task<> KV_ReportLoading::ReportAndGoOn() {
    // Set back at the end even if the file couldn't be written, because SendReport catches that
    // failure and returns as usual.
    ready->SetValue(false);
    co_await SendReport();
    while (told && told->IsOpen()) co_await NextFrame{};
    if (ready) ready->SetValue(true);  // it is gone if the player took longer than the loading screen waits
}
