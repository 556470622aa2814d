#include "game/ui/alerts/KV_Alert.h"
#include "engine/data/Registry.h"

/// A path is split at the first slash. Without a rest it ends here.
static std::pair<std::string_view, std::string_view> Split(std::string_view path) {
    auto slash = path.find('/');
    if (slash == path.npos) return {path, {}};
    return {path.substr(0, slash), path.substr(slash + 1)};
}

/// Null if there is no such node. Saved data may also have its name with nothing behind it.
KV_Alert* KV_Alert::Find(std::string_view head) const {
    auto* found = subAlerts.Find(std::string(head));
    return found ? found->get() : nullptr;
}

const KV_Alert* KV_Alert::Get(std::string_view path) const {
    auto [head, rest] = Split(path);
    auto* found = Find(head);
    return found && !rest.empty() ? found->Get(rest) : found;
}

void KV_Alert::AddAlert(std::string_view path) {
    auto [head, rest] = Split(path);
    auto& next = subAlerts[std::string(head)];
    if (!next) {
        next = std::make_shared<KV_Alert>();
        next->Alert = head;
    }
    if (!rest.empty()) next->AddAlert(rest);
}

void KV_Alert::RemoveAlert(std::string_view path) {
    auto [head, rest] = Split(path);
    auto* found = Find(head);
    if (!found) return;
    if (!rest.empty()) found->RemoveAlert(rest);
    if (found->IsEmpty()) subAlerts.Remove(std::string(head));
}

void KV_Alert::RemoveGroup(std::string_view path) {
    auto [head, rest] = Split(path);
    auto* found = Find(head);
    if (!found) return;
    if (!rest.empty()) {
        found->RemoveGroup(rest);
        if (!found->IsEmpty()) return;
    }
    subAlerts.Remove(std::string(head));
}

std::vector<std::string> KV_Alert::GetEnds(const std::string& path) const {
    if (IsEmpty()) return {path};
    std::vector<std::string> ends;
    for (auto& [name, below] : subAlerts.entries)
        if (below) std::ranges::move(below->GetEnds(path.empty() ? name : path + "/" + name), std::back_inserter(ends));
    return ends;
}
