// All texts that the player reads, in eleven languages. Every folder of content/ may have a texts.json, one line a text:
//
//   {"Camp.Workers": {"en": "{0} of {1} workers", "de": "{0} von {1} Arbeitern", "fr": ...}}
//
// Data names a text in a field of type LocalizedString, "title": "Camp.Rest", or of type TextWith<2> if code fills in two values. Code
// names one as "Camp.Workers"_text. So --check-content knows which texts must exist, and with how many values. English must be
// there; a language that lacks a text shows it in English.
#pragma once
#include "engine/data/Json.h"
#include "engine/data/TextMap.h"
#include "engine/object/Statics.h"
#include "engine/shared/Event.h"
#include "engine/text/NumberText.h"
#include <array>

/// Saves hold the number of the player's choice: never change the order.
enum class Language { zhHans, zhHant, en, fr, de, it, ja, ko, pt, ru, es, Count };

/// Statics<Texts>().
class Texts {
public:
    static constexpr std::size_t languageCount = std::size_t(Language::Count);
    static constexpr std::array<std::string_view, languageCount> codes{"zh-Hans", "zh-Hant", "en", "fr", "de", "it",
                                                                       "ja",      "ko",      "pt", "ru", "es"};
    Event<> onLanguageChange;

    Language GetLanguage() const { return language; }
    void SetLanguage(Language);
    static Language GetDeviceLanguage();

    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    const std::string& Get(std::string_view key) const;  // returns the key itself if there is no such text
    std::string Suggest(std::string_view wrongKey) const;  // "; did you mean ...?"

    void Load(const std::string& folder);  // every texts.json in it and below
    void Add(JsonDocument);
    const std::vector<std::string>& GetProblems() const { return problems; }

    // For the content check.
    /// Translations that are missing or don't fit the English text, and missing texts that code names. The game runs in spite of them.
    std::vector<std::string> FindFlaws() const;
    /// Returns why a text doesn't fit so many values, or "". It must use the first `needed` ones, and may use the others.
    std::string Judge(std::string_view key, int values, int needed) const;
    std::string Where(std::string_view key) const;  // "content/camp/texts.json:12:5", or nothing
    static bool Note(std::string_view key, int values, int needed);  // a text that code names

private:
    using Translations = std::array<std::string, languageCount>;
    const Translations* Find(std::string_view key) const;

    Language language = Language::en;
    TextMap<Translations> texts;
    mutable TextMap<std::string> unknown;
    std::vector<std::string> problems;
    std::vector<JsonDocument> documents;  // kept for Where()
};

/// A field that names a text, or none.
struct LocalizedString {
    std::string key;

    bool IsEmpty() const { return key.empty(); }
    const std::string& Get() const { return Statics<Texts>().Get(key); }  // "" for none
    bool operator==(const LocalizedString&) const = default;
};

/// A text into which code fills values: TextWith<2> names "{0} of {1} workers", and Get() takes two. The text of a TextWith<1, 0> may
/// leave its value out.
template <int count, int needed = count>
struct TextWith : LocalizedString {
    template <class... Values>
        requires(sizeof...(Values) == count)
    std::string Get(const Values&... values) const { return FillText(LocalizedString::Get(), values...); }
};

template <std::size_t size>
struct TextKey {
    char letters[size];
    constexpr TextKey(const char (&text)[size]) { std::copy_n(text, size, letters); }
};
template <TextKey key, int values, int needed = values> inline const bool isNoted = Texts::Note(key.letters, values, needed);

/// "Camp.Workers"_text.Get(2, 5)
template <TextKey key>
struct TextInCode {
    template <class... Values>
    std::string Get(const Values&... values) const {
        static_cast<void>(isNoted<key, sizeof...(Values)>);
        return FillText(Statics<Texts>().Get(key.letters), values...);
    }
    operator LocalizedString() const { static_cast<void>(isNoted<key, 0>); return LocalizedString{key.letters}; }
    template <int count, int needed>
    operator TextWith<count, needed>() const { static_cast<void>(isNoted<key, count, needed>); return TextWith<count, needed>{key.letters}; }
};
template <TextKey key> constexpr TextInCode<key> operator""_text() { return {}; }

#include "engine/data/Registry.h"

void ReadText(LocalizedString&, int values, int needed, const JsonValue&, Reader&);
template <> struct ValueIo<LocalizedString> {
    static void Read(LocalizedString& text, const JsonValue& from, Reader& reader) { ReadText(text, 0, 0, from, reader); }
    static void Write(const LocalizedString& text, JsonWriter& to, const Names&) { to.Text(text.key); }
};
template <int count, int needed> struct ValueIo<TextWith<count, needed>> : ValueIo<LocalizedString> {
    static void Read(LocalizedString& text, const JsonValue& from, Reader& reader) { ReadText(text, count, needed, from, reader); }
};
