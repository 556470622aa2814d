#include "game/ui/alerts/RemoveAlertOnVisibleInScrollRect.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/time/Time.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/alerts/KV_UIAlert.h"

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

bool RemoveAlertOnVisibleInScrollRect::HasAlert() const {
    return std::ranges::any_of(alertList, KV_AlertManager::HasAlert) || (dot && KV_AlertManager::HasAlert(dot->alert));
}

void RemoveAlertOnVisibleInScrollRect::RemoveAlerts() {
    for (const std::string& path : alertList) KV_AlertManager::See(path);
    if (dot) dot->See();
}

void RemoveAlertOnVisibleInScrollRect::OnFrame() {
    if (wasSeen) return;
    if (!IsSeen() || !HasAlert()) {
        timeVisible = 0;
        return;
    }
    timeVisible += Time::UnscaledDelta();
    if (timeVisible < timeVisibleToRemoveAlert) return;
    timeVisible = 0;
    if (staysUntilClosed) wasSeen = true;
    else RemoveAlerts();
}

void RemoveAlertOnVisibleInScrollRect::OnDisable() {
    timeVisible = 0;
    if (std::exchange(wasSeen, false)) RemoveAlerts();
}
