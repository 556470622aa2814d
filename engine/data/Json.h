// JSON that remembers how a person wrote it: members keep their order, a doubled key stays doubled, whole numbers are
// told from floats, and every value and key knows its place. So all errors of a file can be reported at once, with their lines.
#pragma once
#include <concepts>
#include <cstdint>
#include <deque>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

enum class JsonKind : std::uint8_t { Null, Bool, Whole, Float, Text, List, Object };

struct JsonMember;

/// One value of a JsonDocument: small, cheap to copy, and valid for as long as the document.
/// Asked for what it does not hold, it answers with nothing: false, 0, an empty text or an empty list.
class JsonValue {
public:
    JsonKind GetKind() const { return kind; }
    bool IsNull() const { return kind == JsonKind::Null; }
    bool IsTrue() const { return kind == JsonKind::Bool && isTrue; }
    std::int64_t GetWhole() const { return kind == JsonKind::Whole ? whole : 0; }
    double GetNumber() const { return kind == JsonKind::Float ? number : double(GetWhole()); }
    std::string_view GetText() const { return kind == JsonKind::Text ? std::string_view(text, size) : ""; }
    std::span<const JsonValue> GetItems() const;
    std::span<const JsonMember> GetMembers() const;

    const JsonValue* Find(std::string_view key) const;  // the first of that name, or none
    JsonValue KeyAsNumber() const;                      // keys are always text: returns the number 5 for "5", and other texts unchanged
    std::uint32_t GetOffset() const { return offset; }  // its place in the file, for JsonDocument::Where()

    // Values that are put together by a program. The caller keeps the memory that they point into.
    static JsonValue OfText(std::string_view, std::uint32_t offset = 0);
    static JsonValue OfItems(std::span<const JsonValue>, std::uint32_t offset = 0);
    static JsonValue OfMembers(std::span<const JsonMember>, std::uint32_t offset = 0);

private:
    friend class JsonBuilder;

    union {
        bool isTrue;
        std::int64_t whole = 0;
        double number;
        const char* text;
        const JsonValue* items;
        const JsonMember* members;
    };
    std::uint32_t offset = 0;
    JsonKind kind : 3 = JsonKind::Null;
    std::uint32_t size : 29 = 0;  // of a text, a list or an object
};

struct JsonMember {
    JsonValue key, value;
};

/// Stands in a text for a letter of which only half was given, such as a "\ud83d" without its second half.
constexpr std::string_view brokenLetter = "\uFFFD";

/// What is wrong with a text that is no JSON: "camp.json:2:17: Missing a comma or ']' after an array element."
struct JsonError : std::runtime_error {
    using runtime_error::runtime_error;
};

/// A parsed file; comments and trailing commas are allowed. Copies share the memory of its values.
/// Values may move between the documents of one shelf: offsets are unique on it, so the file of each value can still be found.
class JsonDocument {
public:
    using Shelf = std::deque<JsonDocument>;

    JsonDocument() = default;
    JsonDocument(std::string file, std::string text, std::uint32_t begin = 0);  // throws a JsonError
    void StandOn(const Shelf& all) { shelf = &all; }

    const JsonValue& GetRoot() const { return root; }
    const JsonDocument& SourceOf(const JsonValue&) const;  // this one, or another of the shelf
    std::string Where(const JsonValue&) const;  // "camp.json:2:17"
    const std::string& GetFile() const { return file; }

private:
    bool Holds(std::uint32_t offset) const { return offset >= begin && offset - begin <= size; }
    std::string Where(std::size_t offset) const;  // from its own beginning

    std::string file;
    std::uint32_t begin = 0, size = 0;
    const Shelf* shelf = nullptr;
    std::vector<std::uint32_t> lineStarts;
    std::shared_ptr<const void> memory;
    JsonValue root;
};

/// Writes JSON in as few letters as it takes.
class JsonWriter {
public:
    void Null();
    void Bool(bool);
    void Whole(std::int64_t);
    void Number(double);  // in the shortest form that reads back the same: 0.1
    void Number(float);
    void Text(std::string_view);
    void BeginList() { Begin('['); }
    void EndList() { End(']'); }
    void BeginObject() { Begin('{'); }
    void Key(std::string_view);  // then its value
    void EndObject() { End('}'); }
    void Copy(const JsonValue&);
    void Copy(std::string_view json);

    const std::string& GetResult() const { return result; }
    std::string TakeResult() { return std::move(result); }

private:
    void BeginValue();
    void WriteText(std::string_view);
    void WriteShortest(std::floating_point auto);
    void Begin(char bracket);
    void End(char bracket);

    std::string result;
    bool needsComma = false;
};
