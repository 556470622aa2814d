/*
 * Shows one city's state from the expedition history and hands out its gift on a press. Setup must
 * name the city first; until then enabling draws nothing. Each redraw reads the history anew, so
 * no state is kept here but the city.
 */
#include "game/expeditions/diaries/UIDiariesLocation.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIDiariesLocation);

void UIDiariesLocation::OnCreate() {
    button->SetupOnClick([this] { CollectReward(); });
}

void UIDiariesLocation::Setup(ExpeditionPlace to) {
    place = to;
    GetObject().name = EnumName(place);
    initialized = true;
    UpdateVisual();
}

void UIDiariesLocation::UpdateVisual() {
    using enum KV_SkeletalButton::ButtonColor;
    auto& history = ExpeditionManager::Instance()->History;
    bool wasVisited = history.LocationsHistoric.Get(place) > 0, hasGift = history.HasGift(place);
    alert->SetActive(hasGift);
    // A waiting gift takes precedence over a past visit, here and for the sign.
    button->SetButtonColor(hasGift ? Green : wasVisited ? Blue : Grey);
    button->UpdateTitleText(wasVisited ? GameBoxHelper::GetName(place) : "");
    Get<Element>()->SetAlpha(wasVisited ? 1 : 0.45f);
    sign->SetIcon(hasGift ? signGift : wasVisited ? signVisited : signUnknown);
}

void UIDiariesLocation::CollectReward() {
    auto manager = ExpeditionManager::Instance();
    // Without a gift a press only warns, and the text depends on whether an expedition has been
    // there.
    if (!manager->History.HasGift(place)) return UIWarnings::ShowWarn((manager->History.LocationsHistoric.Get(place) > 0 ? giftTaken : neverThere).Get());
    manager->CollectLocationReward(place, GetObject().GetPosition());
    KV_AudioHelper::Play(SFX_Claim);
    // Collecting changes the history, so the card is drawn again.
    UpdateVisual();
}
