#include "engine/data/ContentCheck.h"
#include "engine/object/Contains.h"
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <algorithm>
#include <charconv>

bool FilledObject::IsGiven(std::string_view field) const {
    return std::ranges::any_of(given, [&](const JsonMember& one) { return one.key.GetText() == field; });
}

// ---- what is written ----

void ContentCheck::CheckWriting(const JsonDocument& document, const JsonValue& from) {
    if (from.GetText().find(brokenLetter) != std::string_view::npos) problems.push_back(document.Where(from) + ": half a letter is missing in this text");
    auto members = from.GetMembers();
    for (std::size_t i = 0; i < members.size(); ++i) {
        auto& [key, value] = members[i];
        if (std::ranges::any_of(members.first(i), [&](auto& earlier) { return earlier.key.GetText() == key.GetText(); }))
            problems.push_back(fmt::format("{}: \"{}\" is given twice", document.Where(key), key.GetText()));
        CheckWriting(document, value);
    }
    for (auto& item : from.GetItems()) {
        if (item.IsNull()) problems.push_back(document.Where(item) + ": an empty place in a list: leave it out");
        CheckWriting(document, item);
    }
}

const JsonValue* FindWord(const JsonValue& from, std::string_view word) {
    if (from.GetText() == word) return &from;
    for (auto& [key, value] : from.GetMembers()) {
        if (key.GetText() == word) return &key;
        if (auto* found = FindWord(value, word)) return found;
    }
    for (auto& item : from.GetItems())
        if (auto* found = FindWord(item, word)) return found;
    return nullptr;
}

// ---- what it means to a class ----

namespace {
/// Reports a class's mistakes at the line that set the field. Follows a path like "states/Idle/motion" as deep as the file goes.
class PlacedMistakes final : public Mistakes {
public:
    PlacedMistakes(const FilledObject& filled, std::vector<std::string>& problems) : filled(filled), problems(problems) {}

    void Add(std::string_view path, std::string_view what) override {
        JsonValue here = JsonValue::OfMembers(filled.given, filled.place.GetOffset());
        for (std::string_view rest = path; !rest.empty();) {
            std::string_view step = rest.substr(0, rest.find('/'));
            const JsonValue* next = FindStep(here, step);
            if (!next) break;
            here = *next;
            rest.remove_prefix(std::min(rest.size(), step.size() + 1));
        }
        problems.push_back(fmt::format("{}: {} {}: {}", filled.document.Where(here), filled.type.name, path, what));
    }

private:
    static const JsonValue* FindStep(const JsonValue& from, std::string_view step) {
        std::size_t index = 0;
        auto [end, error] = std::from_chars(step.data(), step.data() + step.size(), index);
        if (from.GetKind() != JsonKind::List) return from.Find(step);
        return error == std::errc() && index < from.GetItems().size() ? &from.GetItems()[index] : nullptr;
    }

    const FilledObject& filled;
    std::vector<std::string>& problems;
};
}  // namespace

const std::string& ContentCheck::FindForgotten(const Field& field) {
    auto [known, isNew] = forgotten.try_emplace(&field);
    if (isNew) known->second = FindUsual(field, "", assets);
    return known->second;
}

/// Reports an empty reference if there is an asset of the field's name: hardly anybody leaves that out on purpose.
void ContentCheck::CheckLeftOut(const FilledObject& filled, const Field& field, Mistakes& mistakes) {
    const char* declared = field.name.data();  // this address is the same for all classes that inherit the field
    if (filled.IsGiven(field.name)) {
        setWires.insert(declared);
        return;
    }
    emptyWires.try_emplace(declared, filled.type.name, field.name);
    if (field.name != "extends")
        leftOut[field.type->refersTo].insert(fmt::format("{}: {} {}", filled.document.Where(filled.place), filled.type.name, field.name));
    if (auto& asset = FindForgotten(field); !asset.empty())
        mistakes.Add(field.name, fmt::format("left empty, though there is \"{}\"; say null if that is meant", asset));
}

/// Reports a reference that only repeats its default: such lines hide the ones that matter.
void ContentCheck::CheckUsual(const FilledObject& filled, const Field& field, Mistakes& mistakes) const {
    auto given = std::ranges::find(filled.given, field.name, [](const JsonMember& one) { return one.key.GetText(); });
    if (given == filled.given.end() || !given->value.GetText().starts_with('@') || Contains(filled.chosen, field.name)) return;
    std::string_view own = field.type->getUsual(static_cast<char*>(filled.type.cast(filled.object)) + field.offset);
    if (given->value.GetText() == FindUsual(field, own, assets)) mistakes.Add(field.name, "means that anyway; leave it out");
}

void ContentCheck::CheckFields(const FilledObject& filled) {
    PlacedMistakes mistakes(filled, problems);
    for (auto& field : filled.type.fields(filled.type.cast(filled.object))) {
        if (field.type->getUsual) CheckUsual(filled, field, mistakes);
        else if (!field.type->refersTo.empty() && !field.type->isMissing) CheckLeftOut(filled, field, mistakes);
    }
    if (filled.type.findMistakes) filled.type.findMistakes(filled.object, mistakes);
}

// ---- what came out ----

void ContentCheck::Add(std::vector<std::string> more) { problems.insert(problems.end(), more.begin(), more.end()); }

std::vector<std::string> ContentCheck::GetProblems() const {
    std::set<std::string> once(problems.begin(), problems.end());  // a template's mistake is found again wherever it is used
    return {once.begin(), once.end()};
}

std::vector<std::string> ContentCheck::ListEmptyWires() const {
    std::map<std::string_view, std::set<std::string_view>> never;
    for (auto& [declared, wire] : emptyWires)
        if (!setWires.contains(declared)) never[wire.first].insert(wire.second);
    std::vector<std::string> lines;
    for (auto& [type, fields] : never) lines.push_back(fmt::format("{}: {}", type, fmt::join(fields, ", ")));
    return lines;
}

std::vector<std::string> ContentCheck::ListLeftOut(std::string_view type) const {
    auto found = leftOut.find(type);
    return found == leftOut.end() ? std::vector<std::string>() : std::vector(found->second.begin(), found->second.end());
}
