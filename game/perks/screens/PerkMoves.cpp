// How the scripted player uses perks: he fires those that are ready, and leaves no slot empty.
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/screens/UIPerkButton.h"
#include "game/perks/screens/UIPerkEquipment.h"
#include "game/perks/screens/UIPerkInfo.h"
#include "game/perks/screens/UIPerksEquip.h"

static bool FirePerk(Hand& hand) {
    for (auto* one : TheWorld().FindAll<UIPerkButton>()) {
        auto perk = one->slot->EquippedPerk();
        if (perk && perk->State() == PerkState::Ready && Hand::FindPlace(one->GetObject()) && hand.Tap(one->GetObject())) return true;
    }
    return false;
}

static UIPerkEquipment* FindSparePerk() {
    for (auto* card : TheWorld().FindAll<UIPerkEquipment>())
        if (card->Perk() && card->Perk()->Unlocked() && !card->Perk()->Equipped()) return card;
    return nullptr;
}

static bool OpenFreeSlot(Hand& hand) {
    auto* chooser = TheWorld().Find<UIPerksEquip>();
    if (!chooser || chooser->IsOpen() || !FindSparePerk()) return false;
    for (auto* place : TheWorld().FindAll<UIPerkInfo>())
        if (!place->perkSlot->IsLocked() && !place->perkSlot->IsOccupied() && Hand::FindPlace(place->GetObject())) return hand.Tap(place->GetObject());
    return false;
}

static bool ChoosePerk(Hand& hand) {
    auto* chooser = TheWorld().Find<UIPerksEquip>();
    if (!chooser || !chooser->IsOpen()) return false;
    for (auto* card : TheWorld().FindAll<UIPerkEquipment>()) {
        bool isOffered = card->GetObject().IsWithin(chooser->GetObject()) && card->Perk() && !card->Perk()->Equipped();
        if (isOffered && Hand::FindPlace(card->GetObject())) return hand.Tap(card->GetObject());
    }
    return false;
}

static const PlayerMove firePerk("fires a perk", 1.5f, FirePerk);
static const PlayerMove openFreeSlot("looks for a perk for his free slot", 10, OpenFreeSlot);
static const PlayerMove choosePerk("chooses a perk", 2, ChoosePerk);
