#include "engine/data/Json.h"
#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>
#include <algorithm>
#include <charconv>
#include <cmath>
#include <memory_resource>
#include <utility>

static_assert(sizeof(JsonValue) == 16, "large files are read as fast as the system hands out memory for their values");

std::span<const JsonValue> JsonValue::GetItems() const {
    if (kind != JsonKind::List) return {};
    return {items, size};
}

std::span<const JsonMember> JsonValue::GetMembers() const {
    if (kind != JsonKind::Object) return {};
    return {members, size};
}

const JsonValue* JsonValue::Find(std::string_view key) const {
    for (auto& member : GetMembers())
        if (member.key.GetText() == key) return &member.value;
    return nullptr;
}

JsonValue JsonValue::KeyAsNumber() const {
    std::string_view digits = GetText();
    JsonValue number = *this;
    number.kind = JsonKind::Whole;
    auto [end, error] = std::from_chars(digits.begin(), digits.end(), number.whole);
    return error == std::errc() && end == digits.end() ? number : *this;
}

JsonValue JsonValue::OfText(std::string_view characters, std::uint32_t offset) {
    JsonValue value;
    value.kind = JsonKind::Text;
    value.text = characters.data();
    value.size = std::uint32_t(characters.size());
    value.offset = offset;
    return value;
}
JsonValue JsonValue::OfItems(std::span<const JsonValue> items, std::uint32_t offset) {
    JsonValue value;
    value.kind = JsonKind::List;
    value.items = items.data();
    value.size = std::uint32_t(items.size());
    value.offset = offset;
    return value;
}
JsonValue JsonValue::OfMembers(std::span<const JsonMember> members, std::uint32_t offset) {
    JsonValue value;
    value.kind = JsonKind::Object;
    value.members = members.data();
    value.size = std::uint32_t(members.size());
    value.offset = offset;
    return value;
}

// ---- reading ----

/// RapidJSON calls one of these methods for each part of the text. Values whose list or object hasn't ended yet lie on the stack `open`,
/// an object's keys and values in turn; a list or object that ends takes its elements from there.
class JsonBuilder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, JsonBuilder> {
public:
    JsonBuilder(rapidjson::InsituStringStream& text, std::pmr::memory_resource& memory, std::uint32_t begin) : text(text), memory(memory), begin(begin) {}

    const JsonValue& GetRoot() const { return open.front(); }

    bool Null() {
        Add(JsonKind::Null, "null");
        return true;
    }
    bool Bool(bool value) {
        Add(JsonKind::Bool, value ? "true" : "false").isTrue = value;
        return true;
    }
    bool Int(int value) { return Int64(value); }
    bool Uint(unsigned value) { return Int64(value); }
    bool Int64(std::int64_t value) {
        Add(JsonKind::Whole).whole = value;
        return true;
    }
    bool Uint64(std::uint64_t value) {
        return std::in_range<std::int64_t>(value) ? Int64(std::int64_t(value)) : Double(double(value));
    }
    bool Double(double value) {
        Add(JsonKind::Float).number = value;
        return true;
    }
    bool String(const char* characters, unsigned size, bool) {
        JsonValue& value = Add(JsonKind::Text);
        value.text = characters;
        value.size = size;
        return true;
    }
    bool Key(const char* characters, unsigned size, bool) { return String(characters, size, false); }

    bool StartArray() {
        Add(JsonKind::List);
        return ++depth <= deepest;
    }
    bool EndArray(unsigned count) {
        auto* items = Allocate<JsonValue>(count);
        std::copy(open.end() - count, open.end(), items);
        Complete(count, count).items = items;
        return true;
    }
    bool StartObject() {
        Add(JsonKind::Object);
        return ++depth <= deepest;
    }
    bool EndObject(unsigned count) {
        auto* members = Allocate<JsonMember>(count);
        auto next = open.end() - 2 * count;
        for (unsigned i = 0; i < count; ++i, next += 2) members[i] = {next[0], next[1]};
        Complete(2 * count, count).members = members;
        return true;
    }

private:
    /// The stream still stands before a value when its call comes, but already behind null, true and false.
    JsonValue& Add(JsonKind kind, std::string_view alreadyRead = "") {
        JsonValue& value = open.emplace_back();
        value.kind = kind;
        value.offset = begin + std::uint32_t(text.Tell() - alreadyRead.size());
        return value;
    }
    JsonValue& Complete(std::size_t taken, unsigned size) {
        --depth;
        open.resize(open.size() - taken);
        open.back().size = size;
        return open.back();
    }
    template <class T>
    T* Allocate(std::size_t count) { return std::pmr::polymorphic_allocator<T>(&memory).allocate(count); }

    rapidjson::InsituStringStream& text;
    std::pmr::memory_resource& memory;
    std::uint32_t begin;
    std::vector<JsonValue> open;

    /// Code that walks through the values recurses once for each level, and must not overflow the stack.
    static constexpr int deepest = 500;
    int depth = 0;
};

/// Replaces lone surrogates with the brokenLetter, such as the "\ud83d" of a text that a server has cut in the middle of a character.
/// RapidJSON rejects a lone first half, and turns a lone second one into invalid UTF-8.
static void ReplaceLoneHalves(std::string& text) {
    auto readHalf = [&](std::size_t at) {
        unsigned code = 0;
        bool isThere = text.compare(at, 2, "\\u") == 0 && at + 6 <= text.size();
        if (isThere) std::from_chars(&text[at + 2], &text[at + 2] + 4, code, 16);
        return code >> 10;  // 0x36: a first half, 0x37: a second one
    };
    for (std::size_t at = 0; (at = text.find('\\', at)) < text.size();) {
        unsigned half = readHalf(at);
        bool isPair = half == 0x36 && at + 6 < text.size() && readHalf(at + 6) == 0x37;
        if (!isPair && (half == 0x36 || half == 0x37)) text.replace(at + 2, 4, "fffd");
        at += isPair ? 12 : 2;
    }
}

JsonDocument::JsonDocument(std::string fileName, std::string text, std::uint32_t begin)
    : file(std::move(fileName)), begin(begin), size(std::uint32_t(text.size())), lineStarts{0} {
    if (text.size() >> 29) throw JsonError(file + ": larger than 512 MB");
    for (std::size_t end = 0; (end = text.find('\n', end)) != text.npos;) lineStarts.push_back(std::uint32_t(++end));

    struct Memory {
        std::string text;  // texts stay here, with their escapes resolved
        std::pmr::monotonic_buffer_resource lists;
    };
    ReplaceLoneHalves(text);
    auto kept = std::make_shared<Memory>(std::move(text));
    rapidjson::InsituStringStream stream(kept->text.data());
    JsonBuilder builder(stream, kept->lists, begin);
    constexpr unsigned form = rapidjson::kParseInsituFlag | rapidjson::kParseIterativeFlag |
                              rapidjson::kParseValidateEncodingFlag | rapidjson::kParseFullPrecisionFlag |
                              rapidjson::kParseCommentsFlag | rapidjson::kParseTrailingCommasFlag;
    if (auto result = rapidjson::Reader().Parse<form>(stream, builder); !result) {
        if (result.Code() == rapidjson::kParseErrorTermination) throw JsonError(Where(result.Offset()) + ": Too many brackets in one another.");
        if (std::size_t comment = kept->text.rfind("/*"); result.Code() == rapidjson::kParseErrorUnspecificSyntaxError && comment != text.npos)
            throw JsonError(Where(comment) + ": This comment never ends.");
        throw JsonError(Where(result.Offset()) + ": " + rapidjson::GetParseError_En(result.Code()));
    }
    root = builder.GetRoot();
    memory = kept;
}

const JsonDocument& JsonDocument::SourceOf(const JsonValue& value) const {
    if (Holds(value.GetOffset()) || !shelf) return *this;
    for (auto& other : *shelf) if (other.Holds(value.GetOffset())) return other;
    return *this;
}

std::string JsonDocument::Where(const JsonValue& value) const {
    auto& source = SourceOf(value);
    return source.Where(std::size_t(std::max(value.GetOffset(), source.begin) - source.begin));
}
std::string JsonDocument::Where(std::size_t offset) const {
    auto next = std::ranges::upper_bound(lineStarts, offset);
    return file + ":" + std::to_string(next - lineStarts.begin()) + ":" + std::to_string(offset - next[-1] + 1);
}

// ---- writing ----

void JsonWriter::Null() { Copy("null"); }
void JsonWriter::Bool(bool value) { Copy(value ? "true" : "false"); }
void JsonWriter::Whole(std::int64_t value) {
    char digits[24];
    Copy({digits, std::to_chars(digits, std::end(digits), value).ptr});
}
void JsonWriter::Number(double value) { WriteShortest(value); }
void JsonWriter::Number(float value) { WriteShortest(value); }

void JsonWriter::Text(std::string_view text) {
    BeginValue();
    WriteText(text);
}

void JsonWriter::Key(std::string_view key) {
    BeginValue();
    WriteText(key);
    result += ':';
    needsComma = false;
}

void JsonWriter::Copy(std::string_view json) {
    BeginValue();
    result += json;
}

void JsonWriter::Copy(const JsonValue& value) {
    switch (value.GetKind()) {
        case JsonKind::Null: return Null();
        case JsonKind::Bool: return Bool(value.IsTrue());
        case JsonKind::Whole: return Whole(value.GetWhole());
        case JsonKind::Float: return Number(value.GetNumber());
        case JsonKind::Text: return Text(value.GetText());
        case JsonKind::List:
            BeginList();
            for (auto& item : value.GetItems()) Copy(item);
            return EndList();
        case JsonKind::Object:
            BeginObject();
            for (auto& member : value.GetMembers()) {
                Key(member.key.GetText());
                Copy(member.value);
            }
            return EndObject();
    }
}

void JsonWriter::BeginValue() {
    if (std::exchange(needsComma, true)) result += ',';
}

static bool IsPlain(char letter) { return static_cast<unsigned char>(letter) >= ' ' && letter != '"' && letter != '\\'; }

void JsonWriter::WriteText(std::string_view text) {
    result += '"';
    auto special = std::ranges::find_if_not(text, IsPlain);  // mostly there is none
    result.append(text.begin(), special);
    for (char letter : std::string_view(special, text.end())) {
        if (letter == '"' || letter == '\\') result += '\\';
        if (static_cast<unsigned char>(letter) >= ' ') result += letter;
        else if (letter == '\n') result += "\\n";
        else result += {'\\', 'u', '0', '0', char('0' + letter / 16), "0123456789abcdef"[letter % 16]};
    }
    result += '"';
}

void JsonWriter::WriteShortest(std::floating_point auto value) {
    if (!std::isfinite(value)) return Null();  // JSON has no infinity
    char digits[40];
    std::string_view number(digits, std::to_chars(digits, std::end(digits), value).ptr);
    Copy(number);
    if (number.find_first_of(".e") == number.npos) result += ".0";  // or it would come back as a whole number
}

void JsonWriter::Begin(char bracket) {
    BeginValue();
    result += bracket;
    needsComma = false;
}

void JsonWriter::End(char bracket) {
    result += bracket;
    needsComma = true;
}
