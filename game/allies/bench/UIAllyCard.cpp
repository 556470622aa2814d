#include "game/allies/bench/UIAllyCard.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/core/numbers/KV_KiloFormat.h"

REGISTER(UIAllyCard);

void UIAllyCard::Show(const SavedAlly& who) {
    ally = who;
    tier = who->Tier;
    auto& kind = TheRoster().GetAllyData(*ally);
    AllyFaces::Show(*allyIcon, kind, ally->Tier);
    allyTypeIcon->SetIcon(kind->Type == AllyType::Ranged ? typeRanged : typeMelee);
    nameText->SetText(kind->Name);
    tierText->SetText(std::to_string(ally->Tier));
    dpsText->SetText(LOC_DPS.Get(KV_KiloFormat::FormatNumber(TheRoster().GetAllyDPS(*ally))));
    Get<Element>()->SetSurface(std::string(EnumName(kind->Rarity)));
    GetObject().SetActive(true);
}
