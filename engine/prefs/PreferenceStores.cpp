#include "engine/prefs/PreferenceStores.h"
#include <cstring>
#include <random>

enum StoreNumber { secretStore, plainStore, hiddenStore };

static std::string MakeSecret() {
    std::random_device chance;
    std::string secret(256, '\0');
    for (char& letter : secret) letter = char(chance());
    return secret;
}

void PreferenceStores::KeepSecret() {
    if (secret.empty()) secret = MakeSecret();
}

bool PreferenceStores::IsSecret(const PreferenceRow& row) { return row.store == secretStore && std::holds_alternative<std::string>(row.value); }

// ---- the hidden store

/// Scrambles a text; done twice, it gives the text back.
std::string PreferenceStores::Hide(std::string text) const {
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
static Number ReadPacked(const std::string& bytes) {
    Number number;
    std::memcpy(&number, &bytes[1], sizeof number);
    return number;
}
static PreferenceValue Unpack(std::string packed) {
    if (packed.size() == 9 && packed[0] == 'i') return ReadPacked<std::int64_t>(packed);
    if (packed.size() == 9 && packed[0] == 'd') return ReadPacked<double>(packed);
    return packed.substr(1);
}

// ---- rows

void PreferenceStores::Take(PreferenceRow row) {
    if (row.store == plainStore) {
        plain.entries[row.key].value = std::move(row.value);
    } else if (auto* text = std::get_if<std::string>(&row.value)) {
        if (row.store == secretStore) {
            secret = *text;
            secret.resize(256);
        } else if (!secret.empty() && !text->empty()) {
            hidden.entries[Hide(row.key)].value = Unpack(Hide(*text));
        }
    }
}

PreferenceRow PreferenceStores::ToRow(int store, const Preferences::Entries::value_type& entry) const {
    auto& [key, kept] = entry;
    if (store == plainStore) return {store, key, kept.value};
    return {store, Hide(key), kept.value.index() == 0 ? PreferenceValue() : Hide(Pack(kept.value))};
}

std::vector<PreferenceRow> PreferenceStores::GetRows() const {
    std::vector<PreferenceRow> rows{{secretStore, "secret", secret}};
    for (auto& entry : plain.entries) rows.push_back(ToRow(plainStore, entry));
    for (auto& entry : hidden.entries) rows.push_back(ToRow(hiddenStore, entry));
    std::erase_if(rows, [](auto& row) { return row.value.index() == 0; });
    return rows;
}

void PreferenceStores::WriteChanges(PreferenceDatabase& database) const {
    auto write = [&](const Preferences& from, int number) {
        for (auto* entry : from.changed) {
            PreferenceRow row = ToRow(number, *entry);
            database.Write(row.store, row.key, row.value);
        }
    };
    write(plain, plainStore);
    write(hidden, hiddenStore);
}

void PreferenceStores::ForgetChanges() {
    for (Preferences* store : {&plain, &hidden}) {
        for (auto* entry : store->changed) {
            entry->second.isChanged = false;
            if (entry->second.value.index() == 0) store->entries.erase(store->entries.find(entry->first));
        }
        store->changed.clear();
    }
}
