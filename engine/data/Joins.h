// What a folder adds to lists that stand in another one's files. So a subsystem says itself where a player meets it:
//
//   {"joins": [
//     {"to": "Navigation/TabBar", "order": 40, "add": [{"use": "SectionTab", "name": "Allies", "data": "@AlliesTab"}]},
//     {"to": "InterfaceManagers/TabScenes.allTabs", "add": ["@AlliesTab"]}
//   ]}
//
// "to" begins with a template, scene or asset, leads over nodes by the names that are written there, and ends at the node's
// list of children; ".word" names another list, of the node or of one of its components. What stands there comes first,
// then what joins: by order, then by file. Where saves count places, "place" says which one it is to have: {"place": 27}. An
// object takes members the same way: components, or fields. A node of another template that is only used there is joined by
// that one's name, for all who use it.
#pragma once
#include "engine/data/Registry.h"
#include <memory_resource>

class Joins {
public:
    struct Target {
        std::string_view name;
        JsonValue* value;
        bool* isBound;  // false once something has joined
    };

    void Read(const JsonDocument&, const JsonValue& list, const Names&, std::vector<std::string>& problems);
    bool AreWaiting() const { return !waiting.empty(); }
    /// Each joins once.
    void Apply(std::span<const Target>, std::vector<std::string>& problems);

private:
    struct Join {
        std::string to;
        int order = 0, place = 0;
        const JsonValue* add = nullptr;
        const JsonDocument* document = nullptr;
        FIELDS(Join, NoBase, to, order, place, add)
    };
    std::string Apply(const Join&, std::span<const Target>);  // what is wrong, or nothing
    bool Extend(JsonValue& target, const JsonValue& more);
    template <class T> std::span<const T> Chain(std::span<const T>, std::span<const T>);

    std::vector<Join> waiting;
    std::pmr::monotonic_buffer_resource memory;
};
