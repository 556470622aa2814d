#include "game/ui/alerts/KV_UIAlert.h"
#include "engine/data/Registry.h"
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

void KV_UIAlert::RemoveAlert() { if (alertIcon) alertIcon->SetActive(false); }
void KV_UIAlert::See() { KV_AlertManager::RemoveAlert(alert); }
void KV_UIAlert::Show() { GetObject().SetActive(true); }
void KV_UIAlert::Hide() { GetObject().SetActive(false); }
void KV_UIAlert::Refresh() { if (alertIcon) alertIcon->SetActive(KV_AlertManager::HasAlert(alert)); }

void KV_UIAlert::Listen() {
    if (!IsReady()) return;
    Leave();
    KV_AlertManager::OnManagerLoaded().Register(this, &KV_UIAlert::Bind);
    Bind(KV_AlertManager::GetLoaded());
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
