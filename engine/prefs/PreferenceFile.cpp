#include "engine/prefs/PreferenceFile.h"
#include "engine/prefs/PreferenceDatabase.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <cstring>
#include <random>

namespace fs = std::filesystem;

enum StoreNumber { secretStore, plainStore, hiddenStore };

static std::string MakeSecret() {
    std::random_device chance;
    std::string secret(256, '\0');
    for (char& letter : secret) letter = char(chance());
    return secret;
}

/// Damaged or foreign: the player, or somebody who helps him, may still get something out of it.
static void SetAside(const fs::path& file, const std::exception& why) {
    fs::path aside = file;
    for (int i = 1; fs::exists(aside); ++i) aside = file.parent_path() / fmt::format("progress.damaged-{}.db", i);
    for (const char* ending : {"-wal", "-shm", ""})
        if (fs::exists(file.string() + ending)) fs::rename(file.string() + ending, aside.string() + ending);
    Log::Warning("{} can't be read ({}) and was set aside as {}", file.string(), why.what(), aside.filename().string());
}

PreferenceFile::PreferenceFile() {
    const fs::path& folder = Application::Get().GetOptions().data;
    if (folder.empty()) return;
    try {
        Open(folder);
    } catch (const std::exception& error) {
        database.reset();
        Log::Error("progress can't be kept in {}: {}", folder.string(), error.what());
    }
}

void PreferenceFile::Open(const fs::path& folder) {
    fs::create_directories(folder);
    folderLock = open((folder / "progress.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (folderLock < 0) throw std::runtime_error(std::strerror(errno));
    if (flock(folderLock, LOCK_EX | LOCK_NB)) throw std::runtime_error("another game is using it");

    fs::path file = folder / "progress.db";
    auto open = [&] {
        database = std::make_unique<PreferenceDatabase>(file, [&](int store, std::string key, PreferenceValue value) {
            Take(store, std::move(key), std::move(value));
        });
    };
    try {
        open();
    } catch (const DamagedFile& why) {
        plain = {}, hidden = {}, secret.clear();
        SetAside(file, why);
        open();
    }
    if (!secret.empty()) return;
    secret = MakeSecret();
    database->Begin();
    database->Write(secretStore, "secret", secret);
    database->End();
}

PreferenceFile::~PreferenceFile() {
    Commit();
    database.reset();
    if (folderLock >= 0) close(folderLock);
}

// ---- the hidden store

/// The same once more gives the text back.
std::string PreferenceFile::Hide(std::string text) const {
    for (std::size_t i = 0; i < text.size(); ++i) text[i] = char(text[i] ^ secret[i % 256]);
    return text;
}

/// A hidden value is a text: the kind, and the value's own bytes.
static std::string Pack(const PreferenceValue& value) {
    if (auto* text = std::get_if<std::string>(&value)) return "t" + *text;
    auto* whole = std::get_if<std::int64_t>(&value);
    std::string packed(9, whole ? 'i' : 'd');
    std::memcpy(&packed[1], whole ? static_cast<const void*>(whole) : &std::get<double>(value), 8);
    return packed;
}
template <class Number>
static Number Read(const std::string& bytes) {
    Number number;
    std::memcpy(&number, &bytes[1], sizeof number);
    return number;
}
static PreferenceValue Unpack(std::string packed) {
    if (packed.size() == 9 && packed[0] == 'i') return Read<std::int64_t>(packed);
    if (packed.size() == 9 && packed[0] == 'd') return Read<double>(packed);
    return packed.substr(1);
}

// ---- to and from the disk

void PreferenceFile::Take(int store, std::string key, PreferenceValue value) {
    if (store == plainStore) {
        plain.entries[key].value = std::move(value);
    } else if (auto* text = std::get_if<std::string>(&value)) {
        if (store == secretStore) secret = *text, secret.resize(256);
        else if (!secret.empty() && !text->empty()) hidden.entries[Hide(key)].value = Unpack(Hide(*text));
    }
}

void PreferenceFile::Write(const Preferences& from, int store) {
    for (auto* entry : from.changed) {
        auto& [key, kept] = *entry;
        if (store == plainStore) database->Write(store, key, kept.value);
        else if (kept.value.index() == 0) database->Write(store, Hide(key), kept.value);
        else database->Write(store, Hide(key), Hide(Pack(kept.value)));
    }
}

void PreferenceFile::Forget(Preferences& from) {
    for (auto* entry : std::exchange(from.changed, {})) {
        entry->second.isChanged = false;
        if (entry->second.value.index() == 0) from.entries.erase(from.entries.find(entry->first));
    }
}

bool PreferenceFile::Commit() {
    lastCommit = std::chrono::steady_clock::now();
    if (plain.changed.empty() && hidden.changed.empty()) return true;
    if (database) try {
        database->Begin();
        Write(plain, plainStore);
        Write(hidden, hiddenStore);
        database->End();
    } catch (const std::exception& error) {
        database->Undo();
        if (!std::exchange(hasFailed, true)) Log::Error("progress can't be saved: {}", error.what());
        return false;
    }
    hasFailed = false;
    Forget(plain), Forget(hidden);
    return true;
}

void PreferenceFile::EndFrame() {
    if (std::chrono::steady_clock::now() - lastCommit >= std::chrono::milliseconds(100)) Commit();
}

bool PreferenceFile::CommitForGood() {
    bool isDone = Commit();
    if (isDone) database.reset();
    return isDone;
}
