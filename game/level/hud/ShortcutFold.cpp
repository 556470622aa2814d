#include "game/level/hud/ShortcutFold.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "game/level/BattleBoard.h"
#include "game/ui/alerts/KV_UIAlert.h"
#include <algorithm>
#include <memory>

REGISTER(ShortcutFold);

void ShortcutFold::Toggle() { openLeft = openLeft > 0 ? 0 : openSeconds; }

/// Some are there, but show nothing yet.
static bool IsThere(const std::shared_ptr<SceneObject>& shortcut) { return shortcut->IsActive() && Element::Of(*shortcut)->GetSize().y > 0; }

static bool IsLit(const std::shared_ptr<SceneObject>& shortcut) {
    return std::ranges::any_of(shortcut->GetAllInChildren<KV_UIAlert>(), [](auto* alert) { return alert->alertIcon && alert->alertIcon->IsActive(); });
}

void ShortcutFold::OnFrame() {
    openLeft = std::max(0.f, openLeft - Time::UnscaledDelta());
    auto all = shortcuts->GetObject().GetChildren();
    for (auto& shortcut : all) Element::Of(*shortcut)->SetAfloat(!IsThere(shortcut));  // else there'd be a gap for nothing
    int count = int(std::ranges::count_if(all, IsThere));
    bool isFolding = count > few, isHidden = TheBattle().challengeMode->GetValue();
    shortcuts->SetColumns(count > rows ? (count + rows - 1) / rows : 0);
    opener->SetActive(isFolding && !isHidden);
    shortcuts->SetVisible(!isHidden && (!isFolding || openLeft > 0));
    dot->SetActive(!shortcuts->IsVisible() && std::ranges::any_of(all, IsLit));
}
