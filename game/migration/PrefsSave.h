// Reads and writes lists and records as old versions saved them: each as a text in Preferences::Hidden(), its elements as JSON.
#pragma once
#include "engine/prefs/Preferences.h"
#include "game/save/SavedValues.h"
#include <algorithm>
#include <string>
#include <vector>

class PrefsSave {
public:
    /// Joined by commas: numbers and texts. What can't be read is left out.
    template <class T> static std::vector<T> Get(std::string_view key) { return Parse<T>(Preferences::Hidden().GetText(key), ','); }
    /// Joined by "%": records, and the numbers of enumerations.
    template <class T> static std::vector<T> LoadList(std::string_view key) { return Parse<T>(Preferences::Hidden().GetText(key), '%'); }
    template <class T> static std::vector<T> Parse(std::string_view text, char separator);
    /// One record, or a whole map; `otherwise` when nothing is saved. Throws when the text can't be read.
    template <class T> static T Get(std::string_view key, T otherwise);

    // Write the same formats.
    template <class T> static void Set(std::string_view key, const std::vector<T>& list) { Write(key, list, ","); }
    template <class T> static void SaveList(std::string_view key, const std::vector<T>& list) { Write(key, list, "%"); }
    template <class T> static void Set(std::string_view key, const T& record) { Write(key, std::vector{record}, ""); }

private:
    template <class T> static void Write(std::string_view key, const std::vector<T>& list, std::string_view separator);
    template <class T> static bool Read(std::string json, T& value, std::string& problem);
    [[noreturn]] static void Refuse(std::string_view key, const std::string& problem);
};

template <class T>
bool PrefsSave::Read(std::string json, T& value, std::string& problem) {
    try {
        return SavedValues("{\"Value\":" + json + "}").Read("Value", value, problem);
    } catch (const std::exception& error) {
        problem = error.what();
        return false;
    }
}

template <class T>
std::vector<T> PrefsSave::Parse(std::string_view text, char separator) {
    std::vector<T> list;
    std::string problem;
    for (std::size_t begin = 0; begin < text.size();) {
        std::size_t end = std::min(text.find(separator, begin), text.size());
        T one{};
        std::string_view piece = text.substr(begin, end - begin);
        if (piece != "null" && Read(std::string(piece), one, problem)) list.push_back(std::move(one));
        begin = end + 1;
    }
    return list;
}

template <class T>
void PrefsSave::Write(std::string_view key, const std::vector<T>& list, std::string_view separator) {
    std::string text;
    for (const T& one : list) text.append(text.empty() ? "" : separator).append(Save(one, SavedNames()));
    Preferences::Hidden().SetText(key, text);
}

template <class T>
T PrefsSave::Get(std::string_view key, T otherwise) {
    std::string text = Preferences::Hidden().GetText(key), problem;
    if (text.find_first_not_of(" \t\r\n") == text.npos) return otherwise;
    T value{};
    if (!Read(std::move(text), value, problem)) Refuse(key, problem);
    return value;
}
