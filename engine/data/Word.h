// Texts in data that name something: a surface, a colour, an asset. Code looks the name up when it needs the thing; the text's type
// lets the content check do so beforehand. In all else they are plain strings:
//     SurfaceWord panelNormal = "chip";  // engine/ui/look/Words.h
#pragma once
#include "engine/data/Fields.h"
#include <string>

/// `judge` returns why nothing has this name, or "" if something does.
template <std::string (*judge)(std::string_view)>
struct Word : std::string {
    using std::string::string;
    using std::string::operator=;
    Word(std::string text) : std::string(std::move(text)) {}
};

/// The name of an asset, without "@".
template <class T>
struct AssetWord : std::string {
    using std::string::string;
    using std::string::operator=;
    AssetWord(std::string text) : std::string(std::move(text)) {}
};

#include "engine/data/Registry.h"

template <std::string (*judge)(std::string_view)>
struct ValueIo<Word<judge>> : ValueIo<std::string> {
    static void Read(std::string& word, const JsonValue& from, Reader& reader) {
        ValueIo<std::string>::Read(word, from, reader);
        if (!reader.IsChecking() || word.empty()) return;
        if (std::string why = judge(word); !why.empty()) reader.AddProblem(from, why);
    }
};

template <class T>
struct ValueIo<AssetWord<T>> : ValueIo<std::string> {
    static void Read(std::string& word, const JsonValue& from, Reader& reader) {
        ValueIo<std::string>::Read(word, from, reader);
        if (reader.IsChecking() && !word.empty()) reader.FindReference(JsonValue::OfText("@" + word, from.GetOffset()), TypeName<T>());
    }
};
