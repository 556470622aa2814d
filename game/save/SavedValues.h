// The values of a save group, by key, in the order in which they were added. Each is kept as JSON text, as the object that code
// has set, or as both.
#pragma once
#include "engine/data/Registry.h"
#include "engine/data/TextMap.h"

/// For a record, list or map that code keeps and changes after Set or Get: the group holds the same object, and every save writes
/// its present state.
template <class T> using Saved = std::shared_ptr<T>;

class SavedValues {
public:
    SavedValues() = default;
    explicit SavedValues(const std::string& json);  // throws a JsonError if the text isn't a JSON object
    SavedValues(SavedValues&&) = default;
    SavedValues& operator=(SavedValues&&) = default;

    template <class T> void Set(std::string_view key, const T& value);
    void SetJson(std::string_view key, std::string json);
    /// False, with the reason in `problem`, if the value can't be read as a T. Numbers and texts are converted into each other.
    template <class T> bool Read(std::string_view key, T& value, std::string& problem);

    bool Has(std::string_view key) const { return entries.contains(key); }
    bool IsNull(std::string_view key) const;
    bool Remove(std::string_view key);
    void Take(SavedValues& others);  // moves all values of `others` here, over those of the same key
    std::vector<std::string_view> GetKeys() const;
    bool IsEmpty() const { return order.empty(); }
    std::string GetJson(std::string_view key) const;  // "null" if there is no such key
    std::string Write() const;

private:
    struct Kind {
        const std::type_info* type;
        void (*write)(const void* value, JsonWriter&);
    };
    struct Entry {
        std::string json;  // empty if `value` may have changed since: then it is written anew
        std::shared_ptr<void> value;
        const Kind* kind = nullptr;
    };
    using Entries = TextMap<Entry>;

    template <class T> static const Kind* KindOf();
    Entry& At(std::string_view key);
    static void WriteTo(JsonWriter&, const Entry&);

    Entries entries;
    std::vector<Entries::value_type*> order;
};

const Names& SavedNames();  // the assets that references in saved data can name

namespace Saving {

/// Types that are copied, so that no code can change a value after Set, and its JSON text stays right.
template <class T>
concept Plain = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string>;

template <class T> inline constexpr bool isShared = false;
template <class T> inline constexpr bool isShared<std::shared_ptr<T>> = true;
template <class T> inline constexpr bool isShared<std::vector<T>> = isShared<T>;
template <class T>
    requires requires(T map) { map.entries.front().second; }
inline constexpr bool isShared<T> = isShared<decltype(T::entries.front().second)>;

/// Convert between numbers, truth values and texts. Halves are rounded to even. False if that isn't possible, or the number is
/// too large.
bool Convert(const JsonValue&, std::int64_t&);
bool Convert(const JsonValue&, double&);
bool Convert(const JsonValue&, std::string&);

template <class T>
bool Read(const JsonValue& from, Reader& reader, T& value) {
    if constexpr (std::is_same_v<T, std::string>) {
        return Convert(from, value);
    } else if constexpr (std::is_arithmetic_v<T>) {
        std::conditional_t<std::is_integral_v<T>, std::int64_t, double> number;
        if (!Convert(from, number)) return false;
        if constexpr (std::is_integral_v<T> && !std::is_same_v<T, bool>)
            if (!std::in_range<T>(number)) return false;
        value = T(number);
        return true;
    } else {
        reader.Read(value, from);
        return !reader.IsRootWrong();
    }
}

static_assert(isShared<OrderedMap<int, std::vector<Saved<int>>>> && !isShared<std::vector<int>>);

}  // namespace Saving

template <class T>
const SavedValues::Kind* SavedValues::KindOf() {
    static const Kind kind{&typeid(T), [](const void* value, JsonWriter& to) {
        ValueIo<T>::Write(*static_cast<const T*>(value), to, SavedNames());
    }};
    return &kind;
}

template <class T>
void SavedValues::Set(std::string_view key, const T& value) {
    Entry& entry = At(key);
    entry = {"", std::make_shared<T>(value), KindOf<T>()};
    if constexpr (Saving::Plain<T>) entry.json = GetJson(key);
}

template <class T>
bool SavedValues::Read(std::string_view key, T& value, std::string& problem) {
    Entry& entry = At(key);
    if (entry.value && *entry.kind->type == typeid(T)) {
        value = *static_cast<const T*>(entry.value.get());
        return true;
    }
    JsonDocument document(std::string(key), GetJson(key));
    Reader reader(document, SavedNames(), Form::Saved);
    bool isRead = Saving::Read(document.GetRoot(), reader, value);
    if (!reader.GetProblems().empty()) problem = reader.GetProblems().front();
    else if (!isRead) problem = "it has no such form";
    // Keeps the object, so that all later reads share it. A plain value also keeps its text, which may be more precise than T.
    bool isNew = isRead && !entry.value;
    if (isNew && (Saving::isShared<T> || Saving::Plain<T>)) {
        entry.value = std::make_shared<T>(value);
        entry.kind = KindOf<T>();
    }
    if (isNew && Saving::isShared<T>) entry.json.clear();
    return isRead;
}
