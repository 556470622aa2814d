#include "engine/data/NodePlan.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/physics/LayerMask.h"
#include "engine/text/Ascii.h"
#include <fmt/format.h>
#include <algorithm>

static std::vector<ChildWord>& ChildWordTable() {
    static std::vector<ChildWord> words;
    return words;
}
bool RegisterChildWord(const ChildWord& word) { ChildWordTable().push_back(word); return true; }
std::span<const ChildWord> ChildWords() { return ChildWordTable(); }

namespace {
struct LookWord {
    const TypeInfo* type;
    const Field* field;
};
/// The fields of all components that are REGISTER_LOOK, by name: these words may stand directly in a node. Several components may share
/// a word, such as the "tint" of letters and pictures: it then means the component that the node has.
const std::map<std::string_view, std::vector<LookWord>>& LookWords() {
    static const auto words = [] {
        std::map<std::string_view, std::vector<LookWord>> words;
        for (const TypeInfo* look : Looks())
            for (const Field& field : FieldsOf(*look)) words[field.name].push_back({look, &field});
        return words;
    }();
    return words;
}
bool IsShared(std::string_view word) {
    auto look = LookWords().find(word);
    return look != LookWords().end() && look->second.size() > 1;
}

/// Finds nothing: names, places and layers, which are all that is read before the objects exist, hold no references.
struct NoNames final : Names {
    void Find(std::string_view, std::vector<Object*>&) const override {}
    std::vector<std::string> All() const override { return {}; }
};
}  // namespace

NodePlan PlanBuilder::Build(const Template& source) {
    memory = std::make_shared<std::pmr::monotonic_buffer_resource>();
    Statics<UsedTemplates>().names.insert(source.name);
    NodePlan root;
    root.name = source.name;
    root.index = count++;
    Scope scope{&source.GetDocument(), &source};
    if (const JsonValue* given = source.GetNode().Find("given"))
        for (auto& [word, value] : given->GetMembers()) scope.words[word.GetText()] = value;
    ReadNode(source.GetNode(), scope, root);
    root.count = count;
    root.memory = std::move(memory);
    return root;
}

void PlanBuilder::Report(const Scope& scope, const JsonValue& at, std::string_view what) {
    problems.push_back(fmt::format("{}: {}", scope.document->Where(at), what));
}

void PlanBuilder::With(const Scope& scope, const std::function<void(Reader&)>& does) {
    static const NoNames none;
    Reader reader(*scope.document, none);
    does(reader);
    problems.insert(problems.end(), reader.GetProblems().begin(), reader.GetProblems().end());
}

template <class T>
void PlanBuilder::Read(T& value, const JsonValue& from, const Scope& scope) {
    With(scope, [&](Reader& reader) { reader.Read(value, Fill(from, scope)); });
}

void PlanBuilder::ReadNode(const JsonValue& node, const Scope& scope, NodePlan& plan) {
    if (node.GetKind() != JsonKind::Object) return Report(scope, node, "expected a node: an object with its words and components");
    Keys taken{"use", "given", "content", "actions", "if", "about"};
    if (node.Find("use")) Use(node, scope, plan, taken);
    std::vector<const JsonMember*> shared;  // read last, since their meaning depends on the node's components
    for (const JsonMember& member : node.GetMembers()) {
        std::string_view key = member.key.GetText();
        if (std::ranges::count(taken, key)) continue;
        if (IsShared(key)) shared.push_back(&member);
        else ReadMember(key, member.value, scope, plan, taken);
    }
    for (auto* member : shared) ReadMember(member->key.GetText(), member->value, scope, plan, taken);
}

/// Reads the used template into the plan. What the node says itself is read afterwards, and overrides it.
void PlanBuilder::Use(const JsonValue& node, const Scope& scope, NodePlan& plan, Keys& taken) {
    JsonValue name = Fill(*node.Find("use"), scope);
    const Template* used = Statics<Content>().Find<Template>(name.GetText());
    if (!used) return Report(scope, name, fmt::format("there is no template \"{}\"{}", name.GetText(), Statics<Content>().Suggest<Template>(name.GetText())));
    for (const Scope* by = &scope; by; by = by->user)
        if (by->text == used) return Report(scope, name, "templates use each other in a circle");
    Statics<UsedTemplates>().names.insert(used->name);
    Scope inner{&used->GetDocument(), used, &scope, plan.index};
    if (const JsonValue* given = used->GetNode().Find("given"))
        for (auto& [word, value] : given->GetMembers()) {
            const JsonValue* own = node.Find(word.GetText());
            inner.words[word.GetText()] = own ? Fill(*own, scope) : value;
            if (own) With(scope, [&](Reader& reader) { reader.ExpectIn(FindRange(word.GetText()), *own); });
            if (value.IsNull() && inner.words[word.GetText()].IsNull()) Report(scope, name, fmt::format("a {} needs its \"{}\"", used->name, word.GetText()));
            taken.push_back(word.GetText());
        }
    inner.content = node.Find("content");
    inner.actions = node.Find("actions");
    inner.contentScope = &scope;
    ReadNode(used->GetNode(), inner, plan);
}

void PlanBuilder::ReadMember(std::string_view key, const JsonValue& value, const Scope& scope, NodePlan& plan, const Keys& parameters) {
    auto isVector = [&] {
        JsonValue given = Fill(value, scope);
        return given.GetKind() == JsonKind::List && given.GetItems().size() == 3;
    };
    if (key == "name") return Read(plan.name, value, scope);
    if (key == "tag") return Read(plan.tag, value, scope);
    if (key == "layer") {
        LayerNumber layer;
        Read(layer, value, scope);
        plan.layer = layer.number;
        return;
    }
    if (key == "active") return Read(plan.isActive, value, scope);
    if (key == "at" && isVector()) return Read(plan.at.emplace(0), value, scope);  // two numbers belong to Element
    if (key == "scale") return Read(plan.scale.emplace(1), value, scope);
    if (key == "turn") {
        if (isVector()) return Read(plan.turn.emplace(0), value, scope);
        return Read(plan.turn.emplace(0).y, value, scope);
    }
    if (key == "children") return AddChildren(value, scope, plan);
    if (key == "change") return Change(value, scope, plan);
    for (const ChildWord& word : ChildWords())
        if (word.word == key) return ReadChildWord(word, value, scope, plan);
    if (LookWords().contains(key)) return ReadLookWord(key, value, scope, plan);
    const TypeInfo* type = FindType(key);
    if (!type || !type->isComponent || !type->create) return ReportUnknown(key, value, scope, parameters);
    if (value.GetKind() != JsonKind::List) return AddPart(*type, value, scope, plan, false);
    for (const JsonValue& one : value.GetItems()) AddPart(*type, one, scope, plan, true);
}

void PlanBuilder::ReadChildWord(const ChildWord& word, const JsonValue& children, const Scope& scope, NodePlan& plan) {
    const JsonMember set{JsonValue::OfText(word.field), JsonValue::OfText(word.value)};
    auto* kept = static_cast<JsonMember*>(memory->allocate(sizeof set, alignof(JsonMember)));
    *kept = set;
    AddPart(*FindType(word.component), JsonValue::OfMembers({kept, 1}, children.GetOffset()), scope, plan, false);
    AddChildren(children, scope, plan);
}

/// A word that several components share means the one that the node already has.
void PlanBuilder::ReadLookWord(std::string_view key, const JsonValue& value, const Scope& scope, NodePlan& plan) {
    auto& words = LookWords().find(key)->second;
    auto isThere = [&](const LookWord& word) { return std::ranges::count(plan.parts, word.type, &NodePlan::Part::type) > 0; };
    auto meant = words.size() == 1 ? words.begin() : std::ranges::find_if(words, isThere);
    if (meant == words.end()) return Report(scope, value, fmt::format("the node shows nothing that could have a \"{}\"", key));
    AddPart(*meant->type, JsonValue::OfMembers({}, value.GetOffset()), scope, plan, false);
    auto part = std::ranges::find(plan.parts, meant->type, &NodePlan::Part::type);
    AddValue(*part, *meant->field, value, scope);
}

void PlanBuilder::ReportUnknown(std::string_view key, const JsonValue& value, const Scope& scope, const Keys& parameters) {
    std::vector<std::string> known{"name", "active", "children", "use", "turn"};
    known.insert(known.end(), parameters.begin(), parameters.end());
    for (auto& [word, _] : LookWords()) known.emplace_back(word);
    for (auto& [name, info] : Types())
        if (info->isComponent) known.emplace_back(name);
    bool isClass = !key.empty() && Ascii::IsUpper(key[0]);
    std::string registered = isClass ? fmt::format(": no component has REGISTER({})", key) : "";
    Report(scope, value, fmt::format("a node can't hold \"{}\"{}{}", key, registered, DidYouMean(key, known)));
}

bool PlanBuilder::IsWanted(const JsonValue& node, const Scope& scope) {
    const JsonValue* condition = node.Find("if");
    if (!condition) return true;
    JsonValue value = Fill(*condition, scope);
    switch (value.GetKind()) {
        case JsonKind::Null: return false;
        case JsonKind::Bool: return value.IsTrue();
        case JsonKind::Whole: case JsonKind::Float: return value.GetNumber() != 0;
        case JsonKind::Text: return !value.GetText().empty();
        default: return true;
    }
}

/// Limits the number of nodes, since a few templates that each use the next one twice would fill the memory, and how deep they lie in one
/// another, since each level takes a part of the stack.
bool PlanBuilder::HasRoom(const JsonValue& at, const Scope& scope) {
    if (depth == deepest) {
        Report(scope, at, fmt::format("more than {} nodes lie in one another", deepest));
        return false;
    }
    if (count < mostNodes) return true;
    if (count++ == mostNodes) Report(scope, at, fmt::format("with all that is used here the template has more than {} nodes", mostNodes));
    return false;
}

void PlanBuilder::AddChildren(const JsonValue& list, const Scope& scope, NodePlan& plan) {
    if (list.GetKind() != JsonKind::List) return Report(scope, list, "expected a list of nodes");
    for (const JsonValue& child : list.GetItems()) {
        if (child.GetKind() == JsonKind::Text && child.GetText() == "$content") AddHandedOver(scope.content, scope, plan);
        else if (child.GetKind() == JsonKind::Text && child.GetText() == "$actions") AddHandedOver(scope.actions, scope, plan);
        else if (IsWanted(child, scope) && HasRoom(child, scope)) {
            NodePlan& made = plan.children.emplace_back();
            made.index = count++;
            made.home = scope.base;
            ++depth;
            ReadNode(child, scope, made);
            --depth;
            if (made.name.empty()) made.name = "-";
        }
    }
}

/// Adds the "content" or "actions" that the template's user gave. Their $words are the user's, not the template's.
void PlanBuilder::AddHandedOver(const JsonValue* list, const Scope& scope, NodePlan& plan) {
    if (list) AddChildren(*list, *scope.contentScope, plan);
}

void PlanBuilder::AddPart(const TypeInfo& type, const JsonValue& fields, const Scope& scope, NodePlan& plan, bool isAnother) {
    auto part = std::ranges::find(plan.parts, &type, &NodePlan::Part::type);
    if (part == plan.parts.end() || isAnother) part = plan.parts.insert(plan.parts.end(), {&type, true, {}, fields, scope.document});
    if (fields.GetKind() != JsonKind::Object) return Report(scope, fields, fmt::format("expected the fields of a {}", type.name));
    const std::vector<Field>& known = FieldsOf(type);
    for (auto& [key, value] : fields.GetMembers()) {
        if (key.GetText() == "enabled") {
            Read(part->isEnabled, value, scope);
            continue;
        }
        auto field = std::ranges::find(known, key.GetText(), &Field::name);
        if (field != known.end()) AddValue(*part, *field, value, scope);
        else {
            std::vector<std::string_view> names;
            for (auto& one : known) names.push_back(one.name);
            Report(scope, key, fmt::format("{} has no field \"{}\"{}", type.name, key.GetText(), DidYouMean(key.GetText(), names)));
        }
    }
}

void PlanBuilder::AddValue(NodePlan::Part& part, const Field& field, const JsonValue& value, const Scope& scope) {
    bool isChosen = std::erase_if(part.values, [&](auto& known) { return known.field == &field; }) > 0 || value.GetText().starts_with('$');
    part.values.push_back({&field, Fill(value, scope), scope.document, scope.base, isChosen});
}

/// "change": {"Panel/Title": {"text": "Other"}} reaches into a template that this node uses.
void PlanBuilder::Change(const JsonValue& changes, const Scope& scope, NodePlan& plan) {
    for (auto& [path, change] : changes.GetMembers()) {
        NodePlan* target = &plan;
        std::string_view rest = path.GetText();
        while (target && !rest.empty()) {
            std::string_view step = rest.substr(0, rest.find('/'));
            rest.remove_prefix(std::min(rest.size(), step.size() + 1));
            auto found = std::ranges::find(target->children, step, &NodePlan::name);
            target = found == target->children.end() ? nullptr : &*found;
        }
        if (target) ReadNode(change, scope, *target);
        else Report(scope, path, fmt::format("there is no node \"{}\" to change", path.GetText()));
    }
}

// ---- $words

std::string_view PlanBuilder::Keep(std::string_view text) {
    auto* kept = static_cast<char*>(memory->allocate(text.size() + 1, 1));
    std::ranges::copy(text, kept);
    return {kept, text.size()};
}

static bool HasWords(const JsonValue& value) {
    if (value.GetKind() == JsonKind::Text) return value.GetText().find('$') != std::string_view::npos;
    return std::ranges::any_of(value.GetItems(), HasWords) ||
           std::ranges::any_of(value.GetMembers(), HasWords, &JsonMember::value);
}

static std::string TextOf(const JsonValue& value) {
    switch (value.GetKind()) {
        case JsonKind::Text: return std::string(value.GetText());
        case JsonKind::Whole: return std::to_string(value.GetWhole());
        case JsonKind::Float: return fmt::format("{}", value.GetNumber());
        case JsonKind::Bool: return value.IsTrue() ? "true" : "false";
        default: return "";
    }
}

/// "$title" becomes whatever was given, of any kind; "Level $level" becomes a text.
JsonValue PlanBuilder::Fill(const JsonValue& value, const Scope& scope) {
    if (!HasWords(value)) return value;
    if (value.GetKind() == JsonKind::List) {
        auto* items = static_cast<JsonValue*>(memory->allocate(sizeof(JsonValue) * value.GetItems().size(), alignof(JsonValue)));
        for (std::size_t i = 0; i < value.GetItems().size(); ++i) new (items + i) JsonValue(Fill(value.GetItems()[i], scope));
        return JsonValue::OfItems({items, value.GetItems().size()}, value.GetOffset());
    }
    if (value.GetKind() == JsonKind::Object) {
        auto members = value.GetMembers();
        auto* filled = static_cast<JsonMember*>(memory->allocate(sizeof(JsonMember) * members.size(), alignof(JsonMember)));
        for (std::size_t i = 0; i < members.size(); ++i) new (filled + i) JsonMember{members[i].key, Fill(members[i].value, scope)};
        return JsonValue::OfMembers({filled, members.size()}, value.GetOffset());
    }
    return FillText(value, scope);
}

JsonValue PlanBuilder::FillText(const JsonValue& value, const Scope& scope) {
    std::string text;
    std::string_view rest = value.GetText();
    auto isLetter = [](char c) { return Ascii::IsLetter(c) || Ascii::IsDigit(c); };
    while (!rest.empty()) {
        std::size_t begin = std::min(rest.find('$'), rest.size());
        text += rest.substr(0, begin);
        rest.remove_prefix(begin);
        if (rest.empty()) break;
        std::size_t end = 1;
        while (end < rest.size() && isLetter(rest[end])) ++end;
        std::string_view word = rest.substr(1, end - 1);
        const JsonValue* given = scope.words.Find(word);
        if (!given) {
            std::vector<std::string_view> known;
            for (auto& [name, _] : scope.words.entries) known.push_back(name);
            Report(scope, value, fmt::format("nothing is given for \"${}\"{}", word, DidYouMean(word, known)));
            return JsonValue();
        }
        if (end == value.GetText().size()) return *given;
        text += TextOf(*given);
        rest.remove_prefix(end);
    }
    return JsonValue::OfText(Keep(text), value.GetOffset());
}
