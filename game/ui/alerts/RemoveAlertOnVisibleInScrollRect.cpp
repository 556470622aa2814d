#include "game/ui/alerts/RemoveAlertOnVisibleInScrollRect.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/time/Time.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(RemoveAlertOnVisibleInScrollRect);

void RemoveAlertOnVisibleInScrollRect::AddAlert(const std::string& path) {
    if (!path.empty() && !Contains(alertList, path)) alertList.push_back(path);
}

void RemoveAlertOnVisibleInScrollRect::OnFirstFrame() {
    scrollRect = GetInParents<ScrollView>(true);
    if (!element) element = GetInParents<Element>(true);
}

bool RemoveAlertOnVisibleInScrollRect::IsSeen() const {
    return scrollRect && element && scrollRect->GetObject().IsActive() && element->GetObject().IsActive() && scrollRect->Shows(*element);
}

void RemoveAlertOnVisibleInScrollRect::OnFrame() {
    if (!IsSeen() || std::ranges::none_of(alertList, KV_AlertManager::HasAlert)) {
        timeVisible = 0;
        return;
    }
    timeVisible += Time::UnscaledDelta();
    if (timeVisible < timeVisibleToRemoveAlert) return;
    timeVisible = 0;
    for (const std::string& path : alertList) KV_AlertManager::RemoveAlert(path);
}
