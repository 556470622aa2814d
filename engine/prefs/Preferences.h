// What the game saves from run to run: values by key, in two separate stores. A value that is set can be read at once. It reaches
// the disk together with all others since the last commit, or none of them does: a kill at any moment leaves a state that once
// existed. The hidden store keeps its values from a casual look.
#pragma once
#include "engine/data/TextMap.h"
#include <cstdint>
#include <map>
#include <variant>
#include <vector>

/// The first means that the key was deleted.
using PreferenceValue = std::variant<std::monostate, std::int64_t, double, std::string>;

class Preferences {
public:
    Preferences() = default;
    Preferences& operator=(Preferences&&) = default;

    static Preferences& Plain();
    static Preferences& Hidden();

    // These return `otherwise` for a key that is absent, or that holds another kind of value.
    bool GetBool(std::string_view key, bool otherwise = false) const { return GetLong(key, otherwise) != 0; }
    int GetInt(std::string_view key, int otherwise = 0) const { return int(GetLong(key, otherwise)); }
    std::int64_t GetLong(std::string_view key, std::int64_t otherwise = 0) const;
    float GetFloat(std::string_view key, float otherwise = 0) const { return float(GetDouble(key, otherwise)); }
    double GetDouble(std::string_view key, double otherwise = 0) const;
    std::string GetText(std::string_view key, std::string_view otherwise = "") const;

    void SetBool(std::string_view key, bool value) { Set(key, std::int64_t(value)); }
    void SetInt(std::string_view key, int value) { Set(key, std::int64_t(value)); }
    void SetLong(std::string_view key, std::int64_t value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, double(value)); }
    void SetDouble(std::string_view key, double value) { Set(key, value); }
    void SetText(std::string_view key, std::string value) { Set(key, std::move(value)); }

    bool Has(std::string_view key) const { return Find(key).index() != 0; }
    void Delete(std::string_view key) { if (Has(key)) Set(key, {}); }
    void DeleteAll();

    std::map<std::string, PreferenceValue> GetAll() const;  // to compare states

private:
    friend class PreferenceStores;
    struct Kept {
        PreferenceValue value;
        bool isChanged = false;  // since the last commit
    };
    using Entries = TextMap<Kept>;

    const PreferenceValue& Find(std::string_view key) const;
    void Set(std::string_view key, PreferenceValue);
    void Change(Entries::value_type&, PreferenceValue);

    Entries entries;
    std::vector<Entries::value_type*> changed;
};
