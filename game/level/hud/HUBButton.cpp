#include "game/level/hud/HUBButton.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/services/Haptics.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include <algorithm>
#include <memory>

REGISTER(HUBButton);

/// Some are there, but show nothing yet.
static bool IsThere(const std::shared_ptr<SceneObject>& shortcut) { return shortcut->IsActive() && Element::Of(*shortcut)->GetSize().y > 0; }

static bool Calls(const Ref<KV_UIAlert>& alert) { return alert && alert->IsActiveAndEnabled() && alert->alertIcon && alert->alertIcon->IsActive(); }

void HUBButton::OnFirstFrame() {
    for (auto* alert : shortcuts->GetObject().GetAllInChildren<KV_UIAlert>(true)) alerts.emplace_back(alert);
}

void HUBButton::Toggle() {
    GameBoxHelper::StartVibration(IsOpen() ? HapticType::Selection : HapticType::MediumImpact);
    IsOpen() ? Close() : Open();
}

void HUBButton::OnFrame() {
    bool isSpokenOf = TheBattle().inTutorial->GetValue();
    if (!isSpokenOf && Time::Delta() > 0) openLeft = std::max(0.f, openLeft - Time::UnscaledDelta());
    int count = 0;
    for (auto& shortcut : shortcuts->GetObject().GetChildren()) {
        bool isThere = IsThere(shortcut);
        Element::Of(*shortcut)->SetAfloat(!isThere);  // else there'd be a gap for nothing
        count += isThere;
    }
    bool isFolding = count > few, isHidden = TheBattle().challengeMode->GetValue();
    shortcuts->SetColumns(count > rows ? (count + rows - 1) / rows : 0);
    opener->SetActive(isFolding && !isHidden);
    shortcuts->SetVisible(!isHidden && (!isFolding || IsOpen()));
    dot->SetActive(!shortcuts->IsVisible() && std::ranges::any_of(alerts, Calls));
}
