// A template prepared for instantiation: used templates are inserted, all $words replaced. Made once for all objects of the template.
#pragma once
#include "engine/data/Registry.h"
#include <functional>
#include <memory_resource>
#include <optional>
#include <set>

class Template;

struct NodePlan {
    struct Value {
        const Field* field;
        JsonValue value;
        const JsonDocument* document;  // the file in which it is written
        int base;                      // the index of the node from which paths in it start
        bool isChosen;                 // it replaces a value of the used template, or was written as a $word
    };
    struct Part {
        const TypeInfo* type;
        bool isEnabled = true;
        std::vector<Value> values;
        JsonValue place;  // for messages
        const JsonDocument* document = nullptr;
    };

    int index = 0;  // in the order of creation; the root is 0
    int home = 0;   // the index of the node that uses the template in which this node is written; 0 for the outermost template
    std::string name, tag;
    int layer = 0;
    bool isActive = true;
    std::optional<Vector3> at, turn, scale;
    std::vector<Part> parts;
    std::vector<NodePlan> children;

    int count = 0;  // the number of all nodes; only set in the root
    std::shared_ptr<std::pmr::monotonic_buffer_resource> memory;  // of values made from $words; only set in the root
};

/// The names of all templates that were instantiated in this run, also as parts of others.
struct UsedTemplates {
    std::set<std::string, std::less<>> names;
};

/// Makes the plan of a template. Collects problems with their place in the file, and goes on.
class PlanBuilder {
public:
    explicit PlanBuilder(std::vector<std::string>& problems) : problems(problems) {}
    NodePlan Build(const Template&);

private:
    /// One template that is being read, with all that its user gave it.
    struct Scope {
        const JsonDocument* document;
        const Template* text;         // the template
        const Scope* user = nullptr;  // the scope that uses it; null for the outermost template
        int base = 0;                 // the index of the node that uses it
        OrderedMap<std::string_view, JsonValue> words;
        const JsonValue *content = nullptr, *actions = nullptr;  // from the user, written in contentScope
        const Scope* contentScope = nullptr;
    };

    using Keys = std::vector<std::string_view>;

    void ReadNode(const JsonValue&, const Scope&, NodePlan&);
    void Use(const JsonValue& node, const Scope&, NodePlan&, Keys& taken);
    void ReadMember(std::string_view key, const JsonValue&, const Scope&, NodePlan&, const Keys& parameters);
    void ReadChildWord(const struct ChildWord&, const JsonValue& children, const Scope&, NodePlan&);
    void ReadLookWord(std::string_view key, const JsonValue&, const Scope&, NodePlan&);
    void ReportUnknown(std::string_view key, const JsonValue&, const Scope&, const Keys& parameters);
    void AddChildren(const JsonValue& list, const Scope&, NodePlan&);
    void AddHandedOver(const JsonValue* list, const Scope&, NodePlan&);
    void AddPart(const TypeInfo&, const JsonValue& fields, const Scope&, NodePlan&, bool isAnother);
    void AddValue(NodePlan::Part&, const Field&, const JsonValue&, const Scope&);
    void Change(const JsonValue& changes, const Scope&, NodePlan&);

    JsonValue Fill(const JsonValue&, const Scope&);  // with its $words replaced
    JsonValue FillText(const JsonValue&, const Scope&);
    std::string_view Keep(std::string_view);  // a copy that lives as long as the plan
    bool IsWanted(const JsonValue& node, const Scope&);
    bool HasRoom(const JsonValue& at, const Scope&);
    void Report(const Scope&, const JsonValue& at, std::string_view what);

    void With(const Scope&, const std::function<void(Reader&)>& does);  // with a Reader whose problems are kept
    template <class T> void Read(T& value, const JsonValue& from, const Scope&);

    std::vector<std::string>& problems;
    std::shared_ptr<std::pmr::monotonic_buffer_resource> memory;
    int count = 0, depth = 0;
    static constexpr int mostNodes = 100'000, deepest = 60;
};

/// A word of a node that holds children and also sets a field of a component: {"row": [...]} arranges its children in a row.
struct ChildWord {
    std::string_view word, component, field, value;
};
bool RegisterChildWord(const ChildWord&);
std::span<const ChildWord> ChildWords();
