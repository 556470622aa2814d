/*
 * Turns the plan of a template into scene objects, in passes over the same tree of nodes. The
 * first pass creates the objects with their components, all asleep, and notes each under its
 * node's index; the second fills in the fields, which may refer to any object of the first. Only
 * then does the caller wake them. The content check takes the same path in a scratch scene, never
 * wakes anything, and adds a pass that looks for unclear names.
 */
#include "engine/data/Template.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/NodePlan.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include <algorithm>

REGISTER(Template);
REGISTER(SceneTemplate);

/// Everything that one instantiation made, before any of it runs.
struct Template::Built {
    // Its size is the root's `count`, set before Make() writes to it. The later passes walk the
    // plan and find their objects here.
    std::vector<SceneObject*> byIndex;  // by NodePlan::index; a scene has no object of index 0
    std::vector<SceneObject*> roots;
    Form form = Form::Content;

    void Make(const NodePlan&, SceneObject* parent, bool isRoot);
    void ReadFields(const NodePlan&, std::vector<std::string>& problems) const;
    void ReadPart(const NodePlan::Part&, SceneObject&, Component&, std::vector<std::string>& problems) const;
    void Check(const NodePlan&, ContentCheck&) const;
    using Texts = std::vector<std::vector<SceneObject*>>;  // the objects written in each template, by the index of the node that uses it
    void CollectTexts(const NodePlan&, Texts&) const;
    void CheckWires(const NodePlan&, const Texts&, ContentCheck&) const;
};

namespace {
/// Resolves paths like "Panel/Title" from the root of the template in which they are written. Each step finds the nearest descendant of
/// that name, so "Title" alone will do if no other is nearer. "." is the root itself.
class TreeNames : public Names {
public:
    // `base` is null for what a scene itself writes, as a scene has no object of its own; paths
    // then start at `roots`.
    TreeNames(const Names& assets, SceneObject* base, std::span<SceneObject* const> roots) : assets(assets), base(base), roots(roots) {}

    void Find(std::string_view name, std::vector<Object*>& found) const override {
        if (name.starts_with('@')) return assets.Find(name, found);
        SceneObject* object = FindObject(name);
        if (!object) return;
        // Offers the object and then its components, so one path can serve fields of either kind.
        found.push_back(object);
        for (auto& component : object->GetComponents()) found.push_back(component.get());
    }
    std::vector<std::string> All() const override {
        std::vector<std::string> all = assets.All();
        // The lambda takes itself as a parameter in order to recurse. It lists full paths such as
        // "Panel" and "Panel/Title"; the name of `base` isn't among them, since paths start below
        // it.
        auto add = [&](auto& add, const SceneObject& object, const std::string& before) -> void {
            all.push_back(before + object.name);
            for (auto& child : object.GetChildren()) add(add, *child, before + object.name + "/");
        };
        if (base) for (auto& child : base->GetChildren()) add(add, *child, "");
        else for (SceneObject* root : roots) add(add, *root, "");
        return all;
    }
    std::string NameOf(ObjectId id) const override { return assets.NameOf(id); }

protected:
    SceneObject* FindObject(std::string_view path) const {
        if (base && path == ".") return base;
        if (base && path == base->name) return base;
        std::string_view first = path.substr(0, path.find('/'));
        SceneObject* found = nullptr;
        if (base) found = base->FindDescendant(first);
        // In a scene a root of that name wins over any object deeper down. Only if no root matches
        // are the roots searched in turn.
        for (std::size_t i = 0; !base && !found && i < roots.size(); ++i)
            if (roots[i]->name == first) found = roots[i];
        for (std::size_t i = 0; !base && !found && i < roots.size(); ++i) found = roots[i]->FindDescendant(first);
        // `from` stands on the slash before the next step. For "Take/Title" it starts at 4, the
        // step is "Title", and it ends at 10, the length of the path. A step that finds nothing
        // ends the loop with null.
        for (std::size_t from = first.size(); found && from < path.size();) {  // "Take/Title" skips the levels between
            std::string_view step = path.substr(from + 1, path.find('/', from + 1) - from - 1);
            from += 1 + step.size();
            found = found->FindDescendant(step);
        }
        return found;
    }

    const Names& assets;
    SceneObject* base;
    std::span<SceneObject* const> roots;
};

/// Also collects unclear paths: those that find one node although the template in which they are written has another of the same name.
class HeardNames final : public TreeNames {
public:
    HeardNames(const Names& assets, SceneObject* base, std::span<SceneObject* const> roots, const std::vector<SceneObject*>& text)
        : TreeNames(assets, base, roots), text(text) {}

    void Find(std::string_view path, std::vector<Object*>& found) const override {
        TreeNames::Find(path, found);
        std::string_view first = path.substr(0, path.find('/'));
        // Only the first step is judged, since the later ones search below what it found. If
        // "Title" finds one inside a used template while the text has a \"Title\" of its own, the
        // path is reported.
        SceneObject* meant = path.starts_with('@') || path == "." ? nullptr : FindObject(first);
        bool isUnclear = meant && std::ranges::any_of(text, [&](SceneObject* one) { return one != meant && one->name == first; });
        if (isUnclear) unclear.push_back(fmt::format("there are several \"{}\", and this means the one in \"{}\": say the path to yours, or name it otherwise",
                                                     first, meant->GetParent() ? meant->GetParent()->name : "the scene"));
    }
    mutable std::vector<std::string> unclear;

private:
    const std::vector<SceneObject*>& text;  // all objects that are written in the same template
};
}  // namespace

Template::~Template() = default;

void Template::SetSource(const JsonDocument& from, const JsonValue& at) {
    document = &from;
    node = at;
    // Drops the plan made from the former source; the next GetPlan() builds a new one.
    plan = nullptr;
}

const NodePlan& Template::GetPlan(std::vector<std::string>* problems) const {
    // Asking for the problems forces a rebuild, because a kept plan no longer knows them. Without
    // a list they are logged once, when the plan is first built. A rebuild frees the former plan
    // unless someone shares it, so a reference from an earlier call may end here.
    if (!plan || problems) {
        std::vector<std::string> found;
        plan = std::make_shared<NodePlan>(PlanBuilder(problems ? *problems : found).Build(*this));
        for (auto& problem : found) Log::Error("{}", problem);
    }
    return *plan;
}

static SceneObject& MakeObject(const NodePlan& node, SceneObject* parent) {
    SceneObject& object = TheWorld().CreateAsleep(node.name, parent);
    object.tag = node.tag;
    object.layer = node.layer;
    object.SetActive(node.isActive);
    if (node.at) object.SetLocalPosition(*node.at);
    if (node.turn) object.SetLocalDegrees(*node.turn);
    if (node.scale) object.SetLocalScale(*node.scale);
    // Components are added in the order of the parts. The later passes rely on it: part i of the
    // node is component i of the object.
    for (auto& part : node.parts) {
        Component& component = TheWorld().AddAsleep(object, part.type->create());
        if (!part.isEnabled) component.SetEnabled(false);
    }
    return object;
}

void Template::Built::Make(const NodePlan& node, SceneObject* parent, bool isRoot) {
    SceneObject& object = MakeObject(node, parent);
    byIndex[node.index] = &object;
    if (isRoot) roots.push_back(&object);
    for (auto& child : node.children) Make(child, &object, false);
}

void Template::Built::ReadFields(const NodePlan& node, std::vector<std::string>& problems) const {
    // Null for the root node of a scene. Its parts are then passed over, but its children are
    // still read.
    SceneObject* object = byIndex[node.index];
    for (std::size_t i = 0; object && i < node.parts.size(); ++i) ReadPart(node.parts[i], *object, *object->GetComponents()[i], problems);
    for (auto& child : node.children) ReadFields(child, problems);
}

void Template::Built::ReadPart(const NodePlan::Part& part, SceneObject& object, Component& made, std::vector<std::string>& problems) const {
    const Names& assets = Statics<Content>().GetNames();
    auto tell = [&](const Reader& reader) { problems.insert(problems.end(), reader.GetProblems().begin(), reader.GetProblems().end()); };
    void* component = part.type->cast(made);
    for (auto& [field, value, from, base, _] : part.values) {
        // A value may come from another template than the component does, such as one that uses it
        // and changes a field. Its paths therefore start where it was written, and problems are
        // told with its own document.
        TreeNames names(assets, byIndex[base], roots);
        Reader reader(*from, names, form);
        reader.ReadField(component, *field, value);
        tell(reader);
    }
    TreeNames names(assets, &object, roots);
    Reader reader(*part.document, names, form);
    // Compares the addresses of fields, not their names, so the plan must point into the same
    // field table that the type gives here.
    auto isGiven = [&](const Field& field) { return std::ranges::count(part.values, &field, &NodePlan::Value::field) > 0; };
    // Comes after the given values, so that a needed field counts as missing only if none of them
    // filled it. The usual value is read only where none was given, or it would overwrite the
    // data's choice.
    for (auto& field : part.type->fields(component)) {
        if (field.type->isMissing) reader.CheckNeeded(component, {field}, part.place);
        if (field.type->getUsual && !isGiven(field)) reader.ReadUsual(component, field, part.place);
    }
    tell(reader);
}

void Template::Built::Check(const NodePlan& node, ContentCheck& check) const {
    SceneObject* object = byIndex[node.index];
    for (std::size_t i = 0; object && i < node.parts.size(); ++i) {
        auto& part = node.parts[i];
        // Hands the check the filled component together with what the data wrote for it, so it can
        // tell a written value from a default.
        FilledObject filled{*part.type, *object->GetComponents()[i], *part.document, part.place, {}};
        for (auto& value : part.values) {
            filled.given.push_back({JsonValue::OfText(value.field->name), value.value});
            if (value.isChosen) filled.chosen.push_back(value.field->name);
        }
        check.CheckFields(filled);
    }
    for (auto& child : node.children) Check(child, check);
}

void Template::Built::CollectTexts(const NodePlan& node, Texts& texts) const {
    // Groups by `home`, which matches the `base` of the values written in the same template.
    // CheckWires() uses that to look up the right group.
    if (byIndex[node.index]) texts[node.home].push_back(byIndex[node.index]);
    for (auto& child : node.children) CollectTexts(child, texts);
}

void Template::Built::CheckWires(const NodePlan& node, const Texts& texts, ContentCheck& check) const {
    SceneObject* object = byIndex[node.index];
    for (std::size_t i = 0; object && i < node.parts.size(); ++i)
        for (auto& [field, value, document, base, _] : node.parts[i].values) {
            HeardNames names(Statics<Content>().GetNames(), byIndex[base], roots, texts[base]);
            // Reads the value a second time only to hear which names it looks up. The reader's own
            // problems are dropped here, as ReadPart() has already told them.
            Reader(*document, names).ReadField(node.parts[i].type->cast(*object->GetComponents()[i]), *field, value);
            for (auto& what : names.unclear) check.Add({fmt::format("{}: {}", document->Where(value), what)});
        }
    for (auto& child : node.children) CheckWires(child, texts, check);
}

Template::Built Template::Build(SceneObject* parent, std::vector<std::string>& problems, Form form) const {
    const NodePlan& root = GetPlan();
    // Shares the plan, so `root` stays valid even if the template's plan is replaced while the
    // objects are made.
    std::shared_ptr<const NodePlan> keeps = plan;
    Built built;
    built.form = form;
    built.byIndex.resize(std::size_t(root.count));
    // A scene's root node becomes no object: its children are made as roots, and `parent` isn't
    // used. Any other template gives exactly one root.
    if (!dynamic_cast<const SceneTemplate*>(this)) built.Make(root, parent, true);
    else for (auto& child : root.children) built.Make(child, nullptr, true);
    built.ReadFields(root, problems);  // only now do all objects exist to which a field may refer
    return built;
}

SceneObject& Template::BuildAsleep(SceneObject* parent) const {
    std::vector<std::string> problems;
    Built built = Build(parent, problems, Form::Content);
    for (auto& problem : problems) Log::Error("{}", problem);
    // Relies on there being a root, which holds for any template that isn't a scene.
    return *built.roots.front();
}

std::vector<SceneObject*> Template::BuildRootsAsleep() const {
    std::vector<std::string> known;  // not reported here: Check() does so
    return Build(nullptr, known, Form::Content).roots;
}

SceneObject& Template::Instantiate(SceneObject* parent) const {
    SceneObject& object = BuildAsleep(parent);
    TheWorld().Wake(object);
    return object;
}

SceneObject& Template::Instantiate(Vector3 position, const Quaternion& turn, SceneObject* parent) const {
    SceneObject& object = BuildAsleep(parent);
    // Set before waking, so the components' first calls already see the final place and not the
    // one in the data.
    object.SetTurn(turn);
    object.SetPosition(position);
    TheWorld().Wake(object);
    return object;
}

bool IsForOthers(const Template& one) {
    const JsonValue* given = one.GetNode().Find("given");
    // A given word that is null has no default and must come from the user. So {"text": null}
    // makes the template one for others, while {"size": 3} doesn't.
    return given && std::ranges::any_of(given->GetMembers(), [](auto& word) { return word.value.IsNull(); });
}

static void InScratchScene(const std::function<void()>& does) {
    Scene& scratch = TheWorld().CreateScene("check");
    Scene& before = TheWorld().GetActiveScene();
    TheWorld().SetActiveScene(scratch);
    does();
    // The former scene becomes active again before the scratch scene goes, so the world isn't left
    // with an unloaded one as its active scene.
    TheWorld().SetActiveScene(before);
    TheWorld().Unload(scratch);
    TheWorld().BuryDead();
}

void LookInto(const Template* one, const std::function<void(SceneObject&)>& look) {
    // The objects are asleep and last only as long as the call of `look`, which must not keep
    // them. With no template nothing happens.
    if (one) InScratchScene([&] { for (SceneObject* root : one->BuildRootsAsleep()) look(*root); });
}

void Template::Check(ContentCheck& check) const {
    if (IsForOthers(*this)) return;
    std::vector<std::string> problems;
    // Builds the plan anew to get its problems. If there are any, no objects are made from it, and
    // only these problems are reported.
    GetPlan(&problems);
    if (problems.empty()) InScratchScene([&] {
        Built built = Build(nullptr, problems, Form::Checked);
        built.Check(GetPlan(), check);
        // One group for each node index, since `home` and `base` are such indices.
        Built::Texts texts(GetPlan().count);
        built.CollectTexts(GetPlan(), texts);
        built.CheckWires(GetPlan(), texts, check);
    });
    check.Add(std::move(problems));
}

Scene& SceneTemplate::Load() const {
    Scene& scene = TheWorld().CreateScene(name);
    Scene& before = TheWorld().GetActiveScene();
    TheWorld().SetActiveScene(scene);
    std::vector<std::string> problems;
    Built built = Build(nullptr, problems, Form::Content);
    for (auto& problem : problems) Log::Error("{}", problem);
    // Wakes all roots together after the fields are read, while the new scene is still the active
    // one.
    TheWorld().Wake(built.roots);
    if (&before != TheWorld().GetScenes().front().get()) TheWorld().SetActiveScene(before);  // unless that is the scene for kept objects
    return scene;
}
