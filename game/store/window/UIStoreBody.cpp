#include "game/store/window/UIStoreBody.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/ScrollView.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/core/registry/AssetsBox.h"
#include "game/store/window/IHasPackName.h"

REGISTER(UIStoreBody);

void UIStoreBody::AddReference(const std::string& id, SceneObject& object) { if (!id.empty()) itemsReferences.emplace(id, &object); }

Ref<SceneObject> UIStoreBody::GetReference(const std::string& id) const {
    auto found = itemsReferences.find(id);
    return found == itemsReferences.end() ? nullptr : found->second;
}

/// All of it is there at once; its parts only settle, one after the other.
void UIStoreBody::Show() {
    isShown = true;
    GetObject().SetActive(true);
    Tween::KillAll(canvasGroup.Get());
    ElementTween::Fade(*canvasGroup, 1, 0.15f, Clock::Real);
    float delay = 0;
    for (auto& part : content->GetChildren()) {
        if (!part->IsActiveSelf()) continue;
        Tween::KillAll(part.get());
        Tween::Scale(*part, 1, 0.3f, Clock::Real).SetFrom(Vector3(0.92f)).SetEase(Ease::OutBack).SetDelay(delay += 0.04f);
    }
}

/// Offers that take turns are only chosen in their first frame.
void UIStoreBody::OnAfterFrame() {
    if (!isShown || shownPacks) return;
    shownAt = Time::Unscaled(), shownPacks = GetPackNames();
    AssetsBox::i()->offerTracker->SendIAPShow("home_shop", "shop", "click", *shownPacks);
}

void UIStoreBody::Hide() {
    if (!std::exchange(isShown, false)) return;
    Tween::KillAll(canvasGroup.Get());
    canvasGroup->SetAlpha(0);
    GetObject().SetActive(false);
    if (shownPacks) AssetsBox::i()->offerTracker->SendIAPClose("home_shop", "shop", "click", *shownPacks, float(Time::Unscaled() - shownAt));
    shownPacks.reset();
}

std::string UIStoreBody::GetPackNames() const {
    std::string names;
    for (auto* pack : content->GetAllInChildren<IHasPackName>()) {
        std::string name = pack->PackName();
        if (!name.empty()) names += (names.empty() ? "" : ", ") + name;
    }
    return names;
}
