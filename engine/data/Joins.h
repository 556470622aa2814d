// "joins" in a content file: entries that it adds to lists in the files of other folders. So each subsystem says itself where it shows:
//
//   {"joins": [
//     {"to": "Navigation/TabBar", "order": 40, "add": [{"use": "SectionTab", "name": "Allies", "data": "@AlliesTab"}]},
//     {"to": "InterfaceManagers/TabScenes.allTabs", "add": ["@AlliesTab"]}
//   ]}
//
// "to" begins with the name of a template, scene or asset, and goes on with the names of nodes. It means the children of the last node, or
// with ".word" another list, of the node or of one of its components. The list's own entries come first, then those that join, by
// "order", then by file. If saves know the entries by their place in the list, "place" says which one this entry gets: {"place": 27}.
// An object can be extended in the same way, by components or fields. A node that comes from a used template is joined under that
// template's name, which changes it wherever the template is used.
#pragma once
#include "engine/data/Registry.h"
#include <memory_resource>

class Joins {
public:
    struct Target {
        std::string_view name;
        JsonValue* value;
        bool* isBound;  // set to false when something has joined, so that the asset is read again
    };

    void Read(const JsonDocument&, const JsonValue& list, const Names&, std::vector<std::string>& problems);
    bool AreWaiting() const { return !waiting.empty(); }
    /// Adds all waiting joins to their targets; then none waits any more.
    void Apply(std::span<const Target>, std::vector<std::string>& problems);

private:
    struct Join {
        std::string to;
        int order = 0, place = 0;
        const JsonValue* add = nullptr;
        const JsonDocument* document = nullptr;
        FIELDS(Join, NoBase, to, order, place, add)
    };
    std::string Apply(const Join&, std::span<const Target>);  // returns an error message, or ""
    bool Extend(JsonValue& target, const JsonValue& more);
    template <class T> std::span<const T> Chain(std::span<const T>, std::span<const T>);

    std::vector<Join> waiting;
    std::pmr::monotonic_buffer_resource memory;
};
