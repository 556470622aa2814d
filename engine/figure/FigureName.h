// A field that names a figure, weapon or prop: a file in content. --check-content reports names that don't exist.
#pragma once
#include <string>

class JsonValue;
class JsonWriter;
class Names;
class Reader;
template <class T> struct ValueIo;

struct FigureName {
    std::string text;  // "hero", "bat", "lamp"; empty for none
    bool operator==(const FigureName&) const = default;
};

template <> struct ValueIo<FigureName> {
    static void Read(FigureName&, const JsonValue&, Reader&);
    static void Write(const FigureName&, JsonWriter&, const Names&);
};
