// The map type of assets and saved records: {"Common": 3, "Rare": 1}. It keeps the order in which it was written.
#pragma once
#include "engine/data/Registry.h"

template <class Key, class Value>
struct KV_Dictionary : OrderedMap<Key, Value> {
    /// The value of a key, or "otherwise" if the key is missing.
    Value Get(const Key& key, Value otherwise = {}) const {
        const Value* found = this->Find(key);
        return found ? *found : otherwise;
    }
    bool Contains(const Key& key) const { return this->Find(key) != nullptr; }
    std::vector<Key> GetAllKeysWithValue(const Value& value) const {
        std::vector<Key> keys;
        for (auto& [key, held] : this->entries) if (held == value) keys.push_back(key);
        return keys;
    }
    bool operator==(const KV_Dictionary&) const = default;
};

template <class Key, class Value>
struct ValueIo<KV_Dictionary<Key, Value>> : ValueIo<OrderedMap<Key, Value>> {
    /// Also reads older saves, which hold two lists, "keys" and "values". If a key comes twice, the last value counts. A key
    /// that no longer exists is left out with its value.
    static void Read(KV_Dictionary<Key, Value>& map, const JsonValue& from, Reader& reader) {
        const JsonValue *keys = from.Find("keys"), *values = from.Find("values");
        if (!keys || !values || keys->GetKind() != JsonKind::List)
            return ValueIo<OrderedMap<Key, Value>>::Read(map, from, reader);
        map.entries.clear();
        if (!reader.Expect(*values, JsonKind::List, "a list")) return;
        auto keyList = keys->GetItems(), valueList = values->GetItems();
        for (std::size_t i = 0; i < std::min(keyList.size(), valueList.size()); ++i) {
            Key key{};
            std::size_t problems = reader.GetProblems().size();
            ValueIo<Key>::Read(key, keyList[i], reader);
            if (reader.GetProblems().size() == problems) ValueIo<Value>::Read(map[key] = {}, valueList[i], reader);
        }
    }
};
