/*
 * Shows and hides the page of one section with a fade and scaling parts, and finds parts by
 * reference. Show only starts the animation; the packs on view are reported after the frame, and
 * Hide reports the same packs with the time they were shown.
 */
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

// The first object with an id keeps it; emplace ignores later duplicates.
void UIStoreBody::AddReference(const std::string& id, SceneObject& object) { if (!id.empty()) itemsReferences.emplace(id, &object); }

Ref<SceneObject> UIStoreBody::GetReference(const std::string& id) const {
    auto found = itemsReferences.find(id);
    return found == itemsReferences.end() ? nullptr : found->second;
}

static constexpr float fadeSeconds = 0.35f, growSeconds = 0.3f;

void UIStoreBody::Show() {
    isShown = true;
    GetObject().SetActive(true);
    // Stops a fade-out still running from Hide, whose end would deactivate the page just shown.
    Tween::KillAll(canvasGroup.Get());
    ElementTween::Fade(*canvasGroup, 1, fadeSeconds, Clock::Real).SetEase(Ease::OutBack);
    ShowContentItemsAnimation();
}

/// Lets the parts pop up one after the other.
void UIStoreBody::ShowContentItemsAnimation() {
    float delay = 0.18f;
    for (auto& part : content->GetChildren()) {
        // Inactive parts take no turn, so they leave no gap: the visible ones start after 0.18,
        // 0.255, 0.33 seconds and so on.
        if (!part->IsActiveSelf()) continue;
        Tween::KillAll(part.get());
        Tween::Scale(*part, 1, growSeconds, Clock::Real).SetFrom(Vector3(0)).SetEase(Ease::OutBounce).SetDelay(delay);
        delay += 0.075f;
    }
}

void UIStoreBody::HideContentItemsAnimation() {
    for (auto& part : content->GetChildren()) {
        Tween::KillAll(part.get());
        Tween::Scale(*part, 0, growSeconds, Clock::Real).SetFrom(Vector3(1)).SetEase(Ease::Linear);
    }
}

/// Reports the shown packs, only after the first frame: UIFeaturedOffers chooses its offers in it.
void UIStoreBody::OnAfterFrame() {
    // shownPacks also marks that the report was sent; Hide resets it, so each showing is reported
    // once.
    if (!isShown || shownPacks) return;
    shownAt = Time::Unscaled();
    shownPacks = GetPackNames();
    AssetsBox::i()->offerTracker->SendIAPShow("home_shop", "shop", "click", *shownPacks);
}

void UIStoreBody::Hide() {
    // A second Hide, or one before any Show, does nothing.
    if (!std::exchange(isShown, false)) return;
    Tween::KillAll(canvasGroup.Get());
    // The object stays active until the fade ends, or the animation would not be seen.
    ElementTween::Fade(*canvasGroup, 0, fadeSeconds, Clock::Real).SetEase(Ease::OutBack).OnComplete(this, [this] { GetObject().SetActive(false); });
    HideContentItemsAnimation();
    // A page hidden before its first report sends no closing report either.
    if (shownPacks) AssetsBox::i()->offerTracker->SendIAPClose("home_shop", "shop", "click", *shownPacks, float(Time::Unscaled() - shownAt));
    shownPacks.reset();
}

std::string UIStoreBody::GetPackNames() const {
    std::string names;
    for (auto* pack : content->GetAllInChildren<IHasPackName>()) {
        std::string name = pack->PackName();
        // Cards without a pack name are left out, so "a", "" and "b" give "a, b".
        if (!name.empty()) names += (names.empty() ? "" : ", ") + name;
    }
    return names;
}
