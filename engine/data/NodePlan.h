// A template worked out: all that it uses put in place, every word replaced. Instantiating only walks it.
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
        const JsonDocument* document;  // where it is written
        int base;                      // the node that paths in it start from
        bool isChosen;                 // another was possible: it stands for a word, or against what the used template says
    };
    struct Part {
        const TypeInfo* type;
        bool isEnabled = true;
        std::vector<Value> values;
        JsonValue place;  // for messages
        const JsonDocument* document = nullptr;
    };

    int index = 0;  // in the order of their making; the root is 0
    int home = 0;   // the node in whose template it is written: that one's user, or its root
    std::string name, tag;
    int layer = 0;
    bool isActive = true;
    std::optional<Vector3> at, turn, scale;
    std::vector<Part> parts;
    std::vector<NodePlan> children;

    int count = 0;  // of all nodes; the root knows it
    std::shared_ptr<std::pmr::monotonic_buffer_resource> memory;  // of values that were put together; the root holds it
};

/// The names of those that were needed in this run, also as a part of others.
struct UsedTemplates {
    std::set<std::string, std::less<>> names;
};

/// Works a template out. Problems are reported with their place, and the rest goes on.
class PlanBuilder {
public:
    explicit PlanBuilder(std::vector<std::string>& problems) : problems(problems) {}
    NodePlan Build(const Template&);

private:
    /// What a "use" was given, and where the text that is being read stands.
    struct Scope {
        const JsonDocument* document;
        const Template* text;         // that is being read
        const Scope* user = nullptr;  // where that was used
        int base = 0;
        OrderedMap<std::string_view, JsonValue> words;
        const JsonValue *content = nullptr, *actions = nullptr;  // and the scope that they were written in
        const Scope* contentScope = nullptr;
    };

    void ReadNode(const JsonValue&, const Scope&, NodePlan&);
    void Use(const JsonValue& node, const Scope&, NodePlan&, std::vector<std::string_view>& taken);
    void ReadMember(std::string_view key, const JsonValue&, const Scope&, NodePlan&);
    void ReadChildWord(const struct ChildWord&, const JsonValue& children, const Scope&, NodePlan&);
    void ReadLookWord(std::string_view key, const JsonValue&, const Scope&, NodePlan&);
    void ReportUnknown(std::string_view key, const JsonValue&, const Scope&);
    void AddChildren(const JsonValue& list, const Scope&, NodePlan&);
    void AddHandedOver(const JsonValue* list, const Scope&, NodePlan&);
    void AddPart(const TypeInfo&, const JsonValue& fields, const Scope&, NodePlan&, bool isAnother);
    void AddValue(NodePlan::Part&, const Field&, const JsonValue&, const Scope&);
    void Change(const JsonValue& changes, const Scope&, NodePlan&);

    JsonValue Fill(const JsonValue&, const Scope&);  // with its $words replaced
    JsonValue FillText(const JsonValue&, const Scope&);
    std::string_view Keep(std::string_view);
    bool IsWanted(const JsonValue& node, const Scope&);
    bool HasRoom(const JsonValue& at, const Scope&);
    void Report(const Scope&, const JsonValue& at, std::string_view what);

    void With(const Scope&, const std::function<void(Reader&)>& does);  // and tells what was wrong
    template <class T> void Read(T& value, const JsonValue& from, const Scope&);

    std::vector<std::string>& problems;
    std::shared_ptr<std::pmr::monotonic_buffer_resource> memory;
    int count = 0;
    static constexpr int mostNodes = 100'000;
};

/// Words that hold child nodes, and the field that they set on the way: {"row": [...]} arranges its children in a row.
struct ChildWord {
    std::string_view word, component, field, value;
};
bool RegisterChildWord(const ChildWord&);
std::span<const ChildWord> ChildWords();
