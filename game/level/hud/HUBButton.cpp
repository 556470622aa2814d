#include "game/level/hud/HUBButton.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "game/level/BattleBoard.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include <algorithm>
#include <memory>

REGISTER(HUBButton);

/// Some are there, but show nothing yet.
static bool IsThere(const std::shared_ptr<SceneObject>& shortcut) { return shortcut->IsActive() && Element::Of(*shortcut)->GetSize().y > 0; }

static bool IsLit(const SceneObject& shortcut) {
    return std::ranges::any_of(shortcut.GetAllInChildren<KV_UIAlert>(), [](auto* alert) { return alert->alertIcon && alert->alertIcon->IsActive(); });
}

/// Not while they are seen: none moves away under a finger.
void HUBButton::PutLitFirst() {
    if (inOrder.empty()) for (auto& shortcut : shortcuts->GetObject().GetChildren()) inOrder.emplace_back(shortcut.get());
    auto sorted = inOrder;
    std::ranges::stable_partition(sorted, [](auto& shortcut) { return IsLit(*shortcut); });
    for (auto& shortcut : sorted) shortcut->MoveToFront();
}

void HUBButton::Open() {
    if (!IsOpen()) PutLitFirst();
    openLeft = openSeconds;
}

void HUBButton::OnFrame() {
    bool isSpokenOf = TheBattle().inTutorial->GetValue();
    if (!isSpokenOf && Time::Delta() > 0) openLeft = std::max(0.f, openLeft - Time::UnscaledDelta());
    auto all = shortcuts->GetObject().GetChildren();
    int count = 0;
    for (auto& shortcut : all) {
        bool isThere = IsThere(shortcut);
        Element::Of(*shortcut)->SetAfloat(!isThere);  // else there'd be a gap for nothing
        count += isThere;
    }
    bool isFolding = count > few, isHidden = TheBattle().challengeMode->GetValue();
    shortcuts->SetColumns(count > rows ? (count + rows - 1) / rows : 0);
    opener->SetActive(isFolding && !isHidden);
    shortcuts->SetVisible(!isHidden && (!isFolding || IsOpen()));
    dot->SetActive(!shortcuts->IsVisible() && std::ranges::any_of(all, [](auto& shortcut) { return IsLit(*shortcut); }));
}
