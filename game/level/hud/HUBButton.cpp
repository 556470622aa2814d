#include "game/level/hud/HUBButton.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/services/Haptics.h"
#include "engine/ui/Element.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include <algorithm>
#include <utility>

REGISTER(HUBButton);

/// A shortcut without height is active, but has nothing to show yet.
bool HUBItem::ButtonEnabled() const { return object->IsActive() && Element::Of(*object)->GetSize().y > 0; }

static bool IsLit(const std::vector<Ref<KV_UIAlert>>& alerts, Ref<SceneObject> KV_UIAlert::*mark) {
    return std::ranges::any_of(alerts, [mark](auto& alert) { return alert && alert->IsActiveAndEnabled() && (*alert).*mark && ((*alert).*mark)->IsActive(); });
}

bool HUBItem::HasGift() const { return IsLit(alerts, &KV_UIAlert::alertIcon); }
bool HUBItem::Calls() const { return HasGift() || IsLit(alerts, &KV_UIAlert::quietIcon); }

void HUBButton::OnFirstFrame() {
    for (auto& shortcut : shortcuts->GetObject().GetChildren()) {
        HUBItem& item = items.emplace_back(HUBItem{shortcut.get()});
        for (auto* alert : shortcut->GetAllInChildren<KV_UIAlert>(true)) item.alerts.emplace_back(alert);
    }
    Unfold(isOpen ? 1 : 0);
}

void HUBButton::Toggle() {
    GameBoxHelper::StartVibration(isOpen ? HapticType::Selection : HapticType::MediumImpact);
    isOpen = !isOpen;
    unfolding.Kill();
    auto unfold = [this](float share) { Unfold(share); };
    unfolding = Tween::To(this, [this] { return unfolded; }, unfold, isOpen ? 1.f : 0.f, 0.3f, Clock::Real);  // also in a tutorial's pause
    unfolding.SetEase(isOpen ? Ease::InQuad : Ease::OutQuad);
}

void HUBButton::Unfold(float share) {
    unfolded = share;
    look.MakeDue();
    for (auto& one : more) one->SetAlpha(1 - share);
    for (auto& one : less) one->SetAlpha(share);
}

void HUBButton::UpdateOrder() {
    int place = 0;
    for (bool calls : {true, false})
        for (auto& item : items) if (item.calls == calls) item.object->SetSiblingIndex(place++);
}

/// A grid begins at the left. This mirrors it, so that the first shortcut stays at the edge, where it is when they are folded up.
void HUBButton::Arrange(int columns) {
    shortcuts->SetColumns(columns);
    int place = 0;
    for (bool calls : {true, false})
        for (auto& item : items) {
            if (item.calls != calls || !item.ButtonEnabled()) continue;
            Element& element = *Element::Of(*item.object);
            float share = columns > 1 ? 1 - 2 * float(place++ % columns) / float(columns - 1) : 0;
            Vector2 wayThere{share * (shortcuts->GetSize().x - element.GetSize().x), 0};
            if (element.GetAnchoredPosition() != wayThere) element.SetAnchoredPosition(wayThere);
        }
}

bool HUBButton::HaveCallsChanged() {
    bool hasChanged = false;
    for (auto& item : items) {
        const bool calls = item.Calls();
        hasChanged |= std::exchange(item.calls, calls) != calls;
    }
    return hasChanged;
}

int HUBButton::ShowItems() {
    int count = 0;
    bool isGiftFolded = false;
    for (bool calls : {true, false})
        for (auto& item : items) {
            if (item.calls != calls) continue;
            bool isThere = item.ButtonEnabled(), isSeen = isThere && (isOpen || unfolded > 0 || count == 0);
            Element& element = *Element::Of(*item.object);
            element.SetAfloat(!isSeen);  // takes no room, or there would be a gap
            element.SetVisible(isSeen);
            float out = count == 0 ? 1 : unfolded;
            element.SetPose({.move = {0, (1 - out) * element.GetSize().y}, .alpha = out});
            isGiftFolded |= isThere && !isSeen && item.HasGift();
            count += isThere;
        }
    dot->SetActive(isGiftFolded);
    return count;
}

void HUBButton::OnFrame() {
    if (!look.IsDue()) return;
    if (HaveCallsChanged()) UpdateOrder();
    const int count = ShowItems();
    Arrange((isOpen || unfolded > 0) && count > rows ? (count + rows - 1) / rows : 0);
    bool isHidden = TheBattle().challengeMode->GetValue();
    shortcuts->SetVisible(!isHidden);
    shortcuts->SetAfloat(isHidden);
    opener->SetActive(count > 1 && !isHidden);
}
