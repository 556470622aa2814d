/*
 * Loads the translations, looks them up in the player's language, and finds flaws for the content
 * check. Load hands each texts.json to Add, which fills the map that Get reads and keeps the
 * document, so that Where can later name a line. What is wrong with a file itself goes into
 * problems at once. FindFlaws runs later: it compares the translations with the English text, and
 * passes the keys noted by code to Judge. ReadText uses the same Judge for keys named in data, so
 * the texts must be loaded before that data.
 */
#include "engine/text/Texts.h"
#include "engine/data/Registry.h"
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <bit>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

void Texts::SetLanguage(Language to) {
    // Raised only for a real change, and after the new language is set, so listeners that call Get
    // receive the new texts.
    if (std::exchange(language, to) != to) onLanguageChange.Raise();
}

Language Texts::GetDeviceLanguage() {
    std::string_view name;
    // The first variable that is set and not empty wins, in the order of precedence that POSIX
    // gives them.
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(variable); value && *value && name.empty()) name = value;
    // Chinese goes first because "zh_TW" uses a region and an underscore, and would match neither
    // "zh-Hans" nor "zh-Hant" below. Others match by their beginning: "de_DE.UTF-8" is de.
    if (name.starts_with("zh"))
        return name.starts_with("zh_TW") || name.starts_with("zh_HK") ? Language::zhHant : Language::zhHans;
    for (std::size_t i = 0; i < languageCount; ++i)
        if (name.starts_with(codes[i])) return Language(i);
    return Language::en;
}

const Texts::Translations* Texts::Find(std::string_view key) const {
    auto found = texts.find(key);
    return found == texts.end() ? nullptr : &found->second;
}

const std::string& Texts::Get(std::string_view key) const {
    if (auto* text = Find(key)) {
        const std::string& own = (*text)[std::size_t(language)];
        return own.empty() ? (*text)[std::size_t(Language::en)] : own;
    }
    auto known = unknown.find(key);
    // The key is stored because Get returns a reference, which the caller's string_view can't
    // provide. That is why the map is mutable.
    return known != unknown.end() ? known->second : unknown.emplace(key, key).first->second;
}

std::string Texts::Suggest(std::string_view wrong) const {
    std::vector<std::string> keys;
    for (auto& [key, text] : texts) keys.push_back(key);
    // Makes the suggestion independent of the order in which the map yields its keys.
    std::ranges::sort(keys);
    return DidYouMean(wrong, keys);
}

void Texts::Load(const std::string& inFolder) {
    fs::path folder = inFolder;
    if (!fs::is_directory(folder)) return;
    std::vector<fs::path> files;
    for (auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().filename() == "texts.json") files.push_back(entry.path());
    // Directories are listed in no fixed order. If two files have the same key, the later one
    // overwrites the earlier, so sorting makes the result the same everywhere.
    std::ranges::sort(files);
    for (auto& path : files) {
        std::stringstream text;
        text << std::ifstream(path).rdbuf();
        try {
            Add(JsonDocument((folder.filename() / fs::relative(path, folder)).string(), text.str()));
        } catch (const JsonError& error) {
            // A file that can't be read as JSON is noted, and the others still load.
            problems.push_back(error.what());
        }
    }
}

/// The placeholders and tags, which each translation must have, too: "{0:0.#} <sprite name=Coupon>" has "{0" and "<sprite name=Coupon".
static std::set<std::string_view> FindMarks(std::string_view text) {
    // A mark ends before its ':' or '}', so a translation may format a number differently:
    // "{0:0.#}" and "{0}" are the same mark. Order and repetition don't count either. The views
    // point into the text, which must outlive the set.
    std::set<std::string_view> marks;
    for (std::size_t at = 0; (at = text.find_first_of("{<", at)) < text.size(); ++at)
        marks.insert(text.substr(at, text.find_first_of(text[at] == '{' ? ":}" : ">", at) - at));
    return marks;
}

/// A "{0" without its end would be shown as it stands.
static bool HasOpenMark(std::string_view text) {
    std::size_t last = text.rfind('{');
    return last != text.npos && text.find('}', last) == text.npos;
}

/// Finds a word that addresses the player formally where the game is informal, or the other way round.
static std::string FindOtherAddress(Language language, std::string_view text) {
    static const std::map<Language, std::set<std::string_view>> others{
        {Language::fr, {"vous", "votre", "vos", "Vous", "Votre", "Vos"}},
        {Language::ru, {"ты", "тебя", "тебе", "тобой", "твой", "твоя", "твоё", "твои", "Ты", "Тебя", "Тебе", "Твой", "Твоя", "Твоё", "Твои"}}};
    // For a language without a list this is end(), and the loop doesn't run.
    auto wrong = others.find(language);
    for (std::size_t from = 0; wrong != others.end() && from < text.size();) {
        // Splitting at hyphens and apostrophes, too, finds the "vous" in "Reposez-vous". Whole
        // words are compared, so "rendezvous" passes.
        std::size_t to = std::min(text.find_first_of(" -'.,:;!?<>", from), text.size());
        if (std::string_view word = text.substr(from, to - from); wrong->second.contains(word)) return std::string(word);
        from = to + 1;
    }
    return "";
}

static std::vector<std::string> FindFlawsIn(const std::array<std::string, Texts::languageCount>& translations) {
    std::vector<std::string> flaws;
    std::vector<std::string_view> lacking;
    // English is the measure; each other translation must have exactly its marks.
    auto marks = FindMarks(translations[std::size_t(Language::en)]);
    for (std::size_t i = 0; i < Texts::languageCount; ++i) {
        // Missing languages are gathered into one message. An unended brace is reported instead of
        // differing marks, since it would usually cause both.
        if (translations[i].empty()) lacking.push_back(Texts::codes[i]);
        else if (HasOpenMark(translations[i])) flaws.push_back(fmt::format("never ends its \"{{\" in {}", Texts::codes[i]));
        else if (auto own = FindMarks(translations[i]); own != marks)
            flaws.push_back(fmt::format("has other marks in {}: \"{}\"", Texts::codes[i], translations[i]));
        if (auto word = FindOtherAddress(Language(i), translations[i]); !word.empty())
            flaws.push_back(fmt::format("says \"{}\" to the player in {}, unlike the others", word, Texts::codes[i]));
    }
    if (!lacking.empty()) flaws.push_back(fmt::format("has no {}", fmt::join(lacking, ", ")));
    return flaws;
}

void Texts::Add(JsonDocument read) {
    // Kept even if problems follow, for Where needs it. The reference is good only until the next
    // document is added, which may move them all.
    const JsonDocument& file = documents.emplace_back(std::move(read));
    auto complain = [&](const JsonValue& at, std::string text) {
        problems.push_back(fmt::format("{}: {}", file.Where(at), text));
    };
    if (file.GetRoot().GetKind() != JsonKind::Object) return complain(file.GetRoot(), "expected an object of texts");
    for (auto& [key, languages] : file.GetRoot().GetMembers()) {
        // For a key that exists already, emplace changes nothing and gives the old entry. The
        // repetition is reported, and its translations then overwrite the old ones, while a
        // language repeated within a new key keeps its first text.
        auto [place, isNew] = texts.emplace(key.GetText(), Translations());
        if (!isNew) complain(key, fmt::format("there is another text \"{}\"", key.GetText()));
        for (auto& [code, text] : languages.GetMembers()) {
            auto at = std::ranges::find(codes, code.GetText());
            if (at == codes.end()) complain(code, fmt::format("no language \"{}\"; there are {}", code.GetText(), fmt::join(codes, ", ")));
            else if (text.GetKind() != JsonKind::Text) complain(text, "expected text");
            else if (std::string& own = place->second[std::size_t(at - codes.begin())]; isNew && !own.empty())
                complain(code, fmt::format("\"{}\" is given twice", code.GetText()));
            else own = text.GetText();
            if (text.GetText().find(brokenLetter) != std::string_view::npos) complain(text, "half a letter is missing in this text");
        }
        // Comes after the loop, because the languages may stand in any order.
        if (place->second[std::size_t(Language::en)].empty()) complain(key, fmt::format("\"{}\" has no English text", key.GetText()));
    }
}

// ---- what the content check finds

namespace {
// A key that code names, how many values it passes, and how many of them the text must use.
struct NotedText {
    std::string key;
    int values, needed;
};
std::vector<NotedText>& NotedTexts() {
    // Note is called while global variables are initialized, in no fixed order between files; a
    // static inside the function exists by the first call.
    static std::vector<NotedText> all;
    return all;
}
}  // namespace
// The result is always true, so that a constant can be initialized with the call.
bool Texts::Note(std::string_view key, int values, int needed) { NotedTexts().push_back({std::string(key), values, needed}); return true; }

std::string Texts::Where(std::string_view key) const {
    for (auto& document : documents)
        for (auto& member : document.GetRoot().GetMembers())
            if (member.key.GetText() == key) return document.Where(member.key);
    return "";
}

std::string Texts::Judge(std::string_view key, int values, int needed) const {
    auto* text = Find(key);
    if (!text) return fmt::format("no texts.json has \"{}\"{}", key, Suggest(key));
    // Only English is judged here; FindFlawsIn holds the other languages against it.
    std::string_view english = (*text)[std::size_t(Language::en)];
    if (values == 0 && english.find('{') == english.npos) return "";
    // Bit n stands for {n}. "{0} of {2}" with two values, both needed, has places 5: lacking is 3
    // & ~5 = 2, so {1} is left out, and empty is 4, so {2} gets no value. The message names the
    // lowest lacking one, or else the lowest empty one.
    unsigned places = FindPlaces(english), lacking = ((1u << needed) - 1) & ~places, empty = places >> values << values;
    if (!lacking && !empty) return "";
    std::string why = lacking ? fmt::format("leaves out {{{}}}, which is filled in", std::countr_zero(lacking))
                              : fmt::format("has {{{}}}, which nobody fills in", std::countr_zero(empty));
    return fmt::format("the text \"{}\" {}: {}", key, why, Where(key));
}

/// Where to report a missing text: at the text whose key begins most like it. There it belongs, or stands under another name.
static std::string FindNeighbour(std::span<const JsonDocument> documents, std::string_view key) {
    std::string place;
    // Starts below 0, so that even a key with no common beginning gets a place, that of the first
    // text. On a tie the earlier text stays.
    std::ptrdiff_t most = -1;
    for (auto& document : documents)
        for (auto& [name, _] : document.GetRoot().GetMembers()) {
            // The length of the common beginning: 5 for "Camp.Rest" and "Camp.Workers".
            std::ptrdiff_t alike = std::ranges::mismatch(key, name.GetText()).in1 - key.begin();
            if (alike > most) {
                most = alike;
                place = document.Where(name);
            }
        }
    return place;
}

std::vector<std::string> Texts::FindFlaws() const {
    std::vector<std::string> flaws;
    for (auto& document : documents)
        for (auto& [key, _] : document.GetRoot().GetMembers())
            for (auto& flaw : FindFlawsIn(*Find(key.GetText()))) flaws.push_back(fmt::format("{}: \"{}\" {}", document.Where(key), key.GetText(), flaw));
    // These keys may be missing from every file, so a neighbour's place is reported for them.
    for (auto& [key, values, needed] : NotedTexts())
        if (auto why = Judge(key, values, needed); !why.empty())
            flaws.push_back(fmt::format("{}: the program shows \"{}\": {}", Has(key) ? Where(key) : FindNeighbour(documents, key), key, why));
    return flaws;
}

void ReadText(LocalizedString& text, int values, int needed, const JsonValue& from, Reader& reader) {
    ValueIo<std::string>::Read(text.key, from, reader);
    // An empty key means that the field names no text, which is allowed.
    if (text.IsEmpty()) return;
    if (auto why = Statics<Texts>().Judge(text.key, values, needed); !why.empty()) reader.AddProblem(from, why);
}
