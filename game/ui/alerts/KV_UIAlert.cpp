#include "game/ui/alerts/KV_UIAlert.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(KV_UIAlert);

void KV_UIAlert::OnEnable() { Listen(); }
void KV_UIAlert::OnDisable() { Leave(); }

void KV_UIAlert::Setup(const std::string& path) {
    alert = path;
    configured = true;
    Listen();
}

void KV_UIAlert::ResetAlert() {
    configured = false;
    alert.clear();
    Leave();
    RemoveAlert();
}

void KV_UIAlert::RemoveAlert() { Mark(0, false); }
void KV_UIAlert::See() { KV_AlertManager::See(alert); }
void KV_UIAlert::Show() { GetObject().SetActive(true); }
void KV_UIAlert::Hide() { GetObject().SetActive(false); }
void KV_UIAlert::Refresh() { Mark(KV_AlertManager::CountGifts(alert), KV_AlertManager::HasAlert(alert)); }

void KV_UIAlert::Mark(int gifts, bool hasOther) {
    if (alertIcon) alertIcon->SetActive(gifts > 0);
    if (quietIcon) quietIcon->SetActive(!gifts && hasOther);
    if (count) count->SetText(gifts > 9 ? "9+" : std::to_string(gifts));
}

void KV_UIAlert::Listen() {
    if (!IsReady()) return;
    Leave();
    KV_AlertManager::OnManagerLoaded().Register(this, &KV_UIAlert::Bind);
    Bind(KV_AlertManager::TryGetLoadedManager());
    Refresh();
}

void KV_UIAlert::Bind(const Ref<KV_AlertManager>& manager) {
    if (!manager || manager == registeredManager) return;
    registeredManager = manager;
    manager->OnAddAlert.Register(this, &KV_UIAlert::Refresh);
    manager->OnRemoveAlert.Register(this, &KV_UIAlert::Refresh);
    Refresh();
}

void KV_UIAlert::Leave() {
    KV_AlertManager::OnManagerLoaded().Unregister(this, &KV_UIAlert::Bind);
    if (registeredManager) {
        registeredManager->OnAddAlert.Unregister(this, &KV_UIAlert::Refresh);
        registeredManager->OnRemoveAlert.Unregister(this, &KV_UIAlert::Refresh);
    }
    registeredManager = nullptr;
}
