// What the player reads, in eleven languages. Every folder of content/ may have a texts.json, one line a text:
//
//   {"Camp.Workers": {"en": "{0} of {1} workers", "de": "{0} von {1} Arbeitern", "fr": ...}}
//
// A field of type LocalizedString names one: "title": "Camp.Workers". English must be there; a language that lacks a text
// shows it in English, and --check-content lists what is missing.
#pragma once
#include "engine/object/Statics.h"
#include "engine/shared/Event.h"
#include "engine/text/NumberText.h"
#include <array>
#include <unordered_map>

class JsonDocument;

/// Their order is stored with the player's choice.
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
    const std::string& Get(std::string_view key) const;  // the key itself shows that there is no such text
    std::string Suggest(std::string_view wrongKey) const;  // "; did you mean ...?"

    void Load(const std::string& folder);  // every texts.json in it and below
    void Add(const JsonDocument&);
    const std::vector<std::string>& GetProblems() const { return problems; }
    /// Translations that lack, or don't fit the English text: the game is played with them all the same.
    const std::vector<std::string>& GetFlaws() const { return flaws; }

private:
    using Translations = std::array<std::string, languageCount>;
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
    };
    const Translations* Find(std::string_view key) const;

    Language language = Language::en;
    std::unordered_map<std::string, Translations, Hash, std::equal_to<>> texts;
    mutable std::unordered_map<std::string, std::string, Hash, std::equal_to<>> unknown;
    std::vector<std::string> problems, flaws;
};

/// A field that names a text, or none.
struct LocalizedString {
    std::string key;

    bool IsEmpty() const { return key.empty(); }
    const std::string& Get() const { return Statics<Texts>().Get(key); }  // "" for none; placeholders stay
    template <class... Values>
        requires(sizeof...(Values) > 0)
    std::string Get(const Values&... values) const { return FillText(Get(), values...); }
    bool operator==(const LocalizedString&) const = default;
};

#include "engine/data/Registry.h"

template <> struct ValueIo<LocalizedString> {
    static void Read(LocalizedString&, const JsonValue&, Reader&);
    static void Write(const LocalizedString& text, JsonWriter& to, const Names&) { to.Text(text.key); }
};
