// A node in the tree of alerts (red dots). An alert says that something waits for the player at a place of the interface, named by a
// path: "Store/Market/Supply". It exists as long as its node does, and HasAlert("Store") is true while anything below it waits.
#pragma once
#include "engine/data/Fields.h"
#include <memory>
#include <string>
#include <string_view>

class KV_Alert {
public:
    std::string Alert;  // this node's part of the path
    OrderedMap<std::string, std::shared_ptr<KV_Alert>> subAlerts;

    bool HasAlert(std::string_view path) const { return Get(path) != nullptr; }
    const KV_Alert* Get(std::string_view path) const;
    void AddAlert(std::string_view path);
    void RemoveAlert(std::string_view path);  // a node with others below it stays
    void RemoveGroup(std::string_view path);  // with all below it
    bool IsEmpty() const { return subAlerts.entries.empty(); }
    std::vector<std::string> GetEnds(const std::string& path) const;  // the full paths of all leaves below this node

    FIELDS(KV_Alert, NoBase, Alert, subAlerts)

private:
    KV_Alert* Find(std::string_view head) const;
};
