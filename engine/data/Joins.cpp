#include "engine/data/Joins.h"
#include "engine/data/NodePlan.h"
#include <fmt/format.h>
#include <algorithm>

void Joins::Read(const JsonDocument& document, const JsonValue& list, const Names& names, std::vector<std::string>& problems) {
    std::vector<Join> read;
    Reader reader(document, names);
    reader.Read(read, list);
    problems.insert(problems.end(), reader.GetProblems().begin(), reader.GetProblems().end());
    for (Join& join : read) {
        join.document = &document;
        if (join.add) waiting.push_back(std::move(join));
        else problems.push_back(document.Where(list) + ": joins need \"to\" and \"add\"");
    }
}

void Joins::Apply(std::span<const Target> targets, std::vector<std::string>& problems) {
    std::ranges::stable_sort(waiting, {}, [](const Join& join) { return std::max(join.order, join.place); });
    for (auto& join : waiting)
        if (auto problem = Apply(join, targets); !problem.empty())
            problems.push_back(fmt::format("{}: nothing joins \"{}\": {}", join.document->Where(*join.add), join.to, problem));
    waiting.clear();
}

// ---- finding the place ----

/// Joins change the values inside of the loaded documents: everybody who reads them from now on sees the longer list.
static JsonValue* Changeable(const JsonValue* value) { return const_cast<JsonValue*>(value); }

static bool HoldsChildren(const JsonMember& member) {
    std::string_view word = member.key.GetText();
    return member.value.GetKind() == JsonKind::List &&
           (word == "children" || word == "content" || std::ranges::count(ChildWords(), word, &ChildWord::word) > 0);
}

/// The nearest descendant of that name. `known` collects the other names, for suggestions.
static JsonValue* FindNode(const JsonValue& root, std::string_view name, std::vector<std::string_view>& known) {
    std::vector<const JsonValue*> level{&root};
    while (!level.empty()) {
        std::vector<const JsonValue*> below;
        for (const JsonValue* node : level)
            for (auto& member : node->GetMembers())
                if (HoldsChildren(member))
                    for (auto& child : member.value.GetItems()) below.push_back(&child);
        for (const JsonValue* node : below) {
            const JsonValue* own = node->Find("name");
            if (own && own->GetText() == name) return Changeable(node);
            if (own) known.push_back(own->GetText());
        }
        level = std::move(below);
    }
    return nullptr;
}

static void FindUsed(const JsonValue& node, std::vector<std::string_view>& used) {
    for (auto& [key, value] : node.GetMembers()) {
        if (key.GetText() == "use" && !std::ranges::count(used, value.GetText())) used.push_back(value.GetText());
        FindUsed(value, used);
    }
    for (auto& item : node.GetItems()) FindUsed(item, used);
}

/// The template that really holds a missing node, among those that are used below `root`; "" if none does. The join must name that one.
static std::string_view FindOwner(const JsonValue& root, std::string_view name, std::span<const Joins::Target> targets) {
    std::vector<std::string_view> used, passed;
    FindUsed(root, used);
    for (std::size_t i = 0; i < used.size(); ++i)
        for (const Joins::Target& target : targets) {
            if (target.name != used[i]) continue;
            if (FindNode(*target.value, name, passed)) return target.name;
            FindUsed(*target.value, used);
        }
    return "";
}

/// A member of the node, or else of one of its components.
static JsonValue* FindMember(const JsonValue& node, std::string_view word, std::vector<std::string_view>& known) {
    if (auto* own = node.Find(word)) return Changeable(own);
    for (auto& [key, part] : node.GetMembers()) {
        if (auto* field = part.Find(word)) return Changeable(field);
        for (auto& [name, _] : part.GetMembers()) known.push_back(name.GetText());
        known.push_back(key.GetText());
    }
    return nullptr;
}

/// Follows a path like "/TabScenes.allTabs" from the root of an asset.
static JsonValue* FindPlace(JsonValue& root, std::string_view path, std::span<const Joins::Target> targets, std::string& problem) {
    std::vector<std::string_view> known;
    JsonValue* here = &root;
    while (!path.empty()) {
        bool isMember = path[0] == '.';
        std::string_view step = path.substr(1, path.find_first_of("/.", 1) - 1);
        const JsonValue& above = *here;
        here = isMember ? FindMember(above, step, known) : FindNode(above, step, known);
        if (std::string_view owner = here || isMember ? "" : FindOwner(above, step, targets); !owner.empty()) {
            problem = fmt::format("the node \"{0}\" stands in the template \"{1}\", which is used here: join \"{1}/{0}\" for every \"{1}\", "
                                  "or else a node that this template itself names", step, owner);
            return nullptr;
        }
        if (!here) {
            problem = fmt::format("there is no {} \"{}\"{}", isMember ? "list" : "node", step, DidYouMean(step, known));
            return nullptr;
        }
        path.remove_prefix(step.size() + 1);
    }
    return here;
}

/// Returns an error message, or "". If one join of a list has a "place", saves know its entries by that: then each join needs its own.
static std::string JudgePlace(const auto& join, const auto& all, std::size_t next) {
    const auto* rival = &join;
    bool isCounted = false;
    std::size_t end = next;  // the first place that no join asks for
    for (auto& other : all) {
        if (other.to != join.to || &other == &join || !other.place) continue;
        isCounted = true;
        if (other.place == join.place) rival = &other;
        if (other.place > join.place && other.place >= int(next)) end += other.add->GetItems().size();
    }
    if (join.place == int(next) || (!join.place && !isCounted)) return "";
    if (rival != &join)
        return fmt::format("{} says \"place\": {}, too, and players' saves know both by it: whoever was in the game first keeps it, the other one says {}",
                           rival->document->Where(*rival->add), join.place, end);
    if (!join.place) return fmt::format("players' saves know its entries by their place: say \"place\": {}", end);
    return fmt::format("the next free place is {}, and players' saves know it by that: say \"place\": {}, or bring back who stood there", next, next);
}

static std::string WhyNot(const JsonValue& place, const JsonValue& more) {
    if (place.GetKind() == JsonKind::List) return "it is a list, so \"add\" must be one, too";
    if (place.GetKind() == JsonKind::Object && more.GetKind() == JsonKind::List) return "it has no children that others could join";
    return "only lists and objects can be joined";
}

std::string Joins::Apply(const Join& join, std::span<const Target> targets) {
    std::string_view name = std::string_view(join.to).substr(0, join.to.find_first_of("/."));
    std::string problem;
    for (const Target& target : targets) {
        if (target.name != name) continue;
        JsonValue* place = FindPlace(*target.value, std::string_view(join.to).substr(name.size()), targets, problem);
        if (auto wrong = place ? JudgePlace(join, waiting, place->GetItems().size() + 1) : ""; !wrong.empty()) return wrong;
        if (place && Extend(*place, *join.add)) {
            *target.isBound = false;
            return "";
        }
        if (place) problem = WhyNot(*place, *join.add);
    }
    if (!problem.empty()) return problem;
    std::vector<std::string_view> known;
    for (const Target& target : targets) known.push_back(target.name);
    return fmt::format("there is no template or asset \"{}\"{}", name, DidYouMean(name, known));
}

// ---- joining ----

template <class T>
std::span<const T> Joins::Chain(std::span<const T> first, std::span<const T> second) {
    auto* all = static_cast<T*>(memory.allocate(sizeof(T) * (first.size() + second.size()), alignof(T)));
    std::ranges::uninitialized_copy(second, std::span(std::ranges::uninitialized_copy(first, std::span(all, first.size())).out, second.size()));
    return {all, first.size() + second.size()};
}

bool Joins::Extend(JsonValue& target, const JsonValue& more) {
    if (target.GetKind() == JsonKind::Object && more.GetKind() == JsonKind::List) {  // a list that joins a node joins its children
        auto children = std::ranges::find_if(target.GetMembers(), HoldsChildren);
        return children != target.GetMembers().end() && Extend(*Changeable(&children->value), more);
    }
    if (target.GetKind() != more.GetKind()) return false;
    if (more.GetKind() == JsonKind::List) target = JsonValue::OfItems(Chain(target.GetItems(), more.GetItems()), target.GetOffset());
    else if (more.GetKind() == JsonKind::Object) target = JsonValue::OfMembers(Chain(target.GetMembers(), more.GetMembers()), target.GetOffset());
    else return false;
    return true;
}
