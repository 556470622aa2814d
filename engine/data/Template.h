// A tree of objects written down as data: scenes, figures of the battle, screens and their widgets.
//
//   {"name": "Title", "text": "Camp", "at": [0.5, 0], "KV_UtilityAnimations": {"duration": 0.3}, "children": [...]}
//
// Lower-case words say how a node looks and where it stands; capitalised ones are components with their fields. A node
// may "use" another template: it sets the words that the template lists as "given", puts its own "content" in place of "$content"
// and its "actions" in place of "$actions", and may add or change anything. "if" leaves a node out when its word is empty.
#pragma once
#include "engine/data/Json.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

class SceneObject;
class Scene;
struct NodePlan;

enum class Form;

class Template : public ConfigAsset {
public:
    ~Template() override;

    /// Creates the template's objects and returns the root. OnCreate() and OnEnable() have run by then.
    SceneObject& Instantiate(SceneObject* parent = nullptr) const;
    SceneObject& Instantiate(Vector3 position, const Quaternion& turn = {1, 0, 0, 0}, SceneObject* parent = nullptr) const;
    /// Creates the objects, but runs none of their components before World::Wake(): for callers that must set something up first.
    SceneObject& BuildAsleep(SceneObject* parent = nullptr) const;
    std::vector<SceneObject*> BuildRootsAsleep() const;  // several for a scene, one for any other template

    void Check(class ContentCheck&) const;

    // The content loader sets the template's place in its file. The document must outlive the template.
    void SetSource(const JsonDocument& document, const JsonValue& node);
    const JsonDocument& GetDocument() const { return *document; }
    const JsonValue& GetNode() const { return node; }

    FIELDS(Template, ConfigAsset)

protected:
    friend class PlanBuilder;
    struct Built;
    Built Build(SceneObject* parent, std::vector<std::string>& problems, Form) const;
    const NodePlan& GetPlan(std::vector<std::string>* problems = nullptr) const;

    const JsonDocument* document = nullptr;
    JsonValue node;
    mutable std::shared_ptr<const NodePlan> plan;  // worked out when it is first needed
};

/// A template whose children are the roots of a scene.
class SceneTemplate : public Template {
public:
    /// Creates the scene beside the others. All its objects are created before any is enabled.
    Scene& Load() const;
    FIELDS(SceneTemplate, Template)
};
