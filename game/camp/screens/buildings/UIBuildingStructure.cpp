/*
 * Shows a standing building's present values beside those of its next level, and sells that level.
 * The shared part fills name, price and time; each panel then adds its own lines on top. Both
 * panels listen to the same event, and IsFor lets just the one that suits the building's type
 * open. Fill runs again and again while the panel is open, so it sets every visibility anew
 * instead of relying on what the last run left.
 */
#include "game/camp/screens/buildings/UIBuildingStructure.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingUpgradeData.h"
#include "game/camp/model/ProductionBonus.h"
#include "game/camp/model/Worker.h"
#include "game/camp/screens/buildings/ResourceSource.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIUpgradableStructure);
REGISTER(UIBuildingStructure);
REGISTER(UIOtherStructure);

// ---- the next level

void UIUpgradableStructure::OnFirstFrame() {
    // Derived panels must call this in turn, or closing with the tab and the link to the source
    // are never registered.
    UIStructurePanel::OnFirstFrame();
    TheCamp().openConstructedStructure->Register(this, &UIUpgradableStructure::Show);
    upgradeButton->SetupOnClick([this] { Upgrade(); });
}

void UIUpgradableStructure::Fill() {
    nameText->SetText(GetNameAndLevel());
    ShowWhatFor();
    nextPanel->SetActive(!data->Maxed());
    upgradeButton->SetActive(!data->Maxed());
    maxedButton->SetActive(data->Maxed());
    Purchase price = data->Upgrade->GetPurchase(data->Level());
    upgradeButton->ShowPrice(price, 0, KV_SkeletalButton::ButtonColor::Green);
    // At the highest level there is nothing to pay for, so the source is hidden without looking at
    // the price.
    if (source) data->Maxed() ? source->GetObject().SetActive(false) : source->Show(price, *data);
    auto duration = TimeSpan::FromSeconds(data->Upgrade->GetTimeToUpgrade(data->Level()));
    upgradeTimeText->SetText(timeLocalized.Get(GameBoxHelper::SimpleTimeText(duration)));
}

// Checks, pays, then starts, in this order: a building that can't be upgraded gets the price's
// refusal, and a failed payment leaves both the building and the panel as they were.
void UIUpgradableStructure::Upgrade() {
    if (!data->CanUpgrade()) return data->Upgrade->GetPurchase(data->Level()).Refuse();
    if (!data->Upgrade->BuyUpgrade(data->Level())) return;
    data->StartUpgrade();
    Close();
}

// ---- a building with a worker

static constexpr const char *fullColour = "ember", *limitColour = "glow";

void UIBuildingStructure::OnFirstFrame() {
    UIUpgradableStructure::OnFirstFrame();
    managementButton->SetupOnClick([this] { Management(); });
    managementButton2->onClick.Register(this, &UIBuildingStructure::Management);
}

bool UIBuildingStructure::IsFor(const BuildingData& building) const { return building.BuildingType == BuildingType::Building; }

void UIBuildingStructure::Fill() {
    UIUpgradableStructure::Fill();
    // GetYield and GetNextYield read ResourceProduction unchecked, so a building of this type must
    // have one.
    producesText->SetText(GetYield(data->Level()));
    bonusText->SetText(GetNextYield());
    float holds = data->GetStorageLimit(), produced = data->Produced();
    std::string stored = data->GetAmountText(produced), most = data->GetAmountText(holds);
    // A full storage colours the whole text, otherwise only the limit is coloured: 120 of 120
    // gives "<color=ember>120/120</color>", and 40 of 120 gives "40/<color=glow>120</color>".
    productionText->SetText(produced >= holds ? fmt::format("<color={}>{}/{}</color>", fullColour, stored, most)
                                              : fmt::format("{}/<color={}>{}</color>", stored, limitColour, most));
    // The filled share of the storage: 40 of 120 fills a third.
    storageBar->SetFill(produced / holds);
    upgradeStorageText->SetText(data->GetAmountText(data->GetNextStorageLimit()));
    // Not every level enlarges the storage, so the next limit is shown only if it exceeds the
    // present one.
    largerPanel->SetActive(!data->Maxed() && data->GetNextStorageLimit() > holds);
    UpdateWorker();
}

// Three cases: nobody, a worker whose bonus counts for this place, and one whose bonus doesn't.
// Since it runs with each Fill, a worker assigned in the other window appears here through
// onUpdateWorker, without reopening the panel.
void UIBuildingStructure::UpdateWorker() {
    auto worker = data->GetWorker();
    bool counts = worker && worker->HasBonus(data->Place);
    workerPanel->SetSurface("well");
    if (worker) {
        auto& kind = TheAllies().roster->allies[worker->IndexAlly];
        AllyFaces::Show(*workerIcon, kind);
        workerPanel->SetSurface(std::string(EnumName(kind->Rarity)));
    }
    if (counts) workerBonusText->SetText(GameBoxHelper::BonusText(worker->Bonus->BonusCampType, worker->Bonus->Amount));
    workerIcon->GetObject().SetActive(bool(worker));
    nobodyIcon->SetActive(!worker);
    nobodyText->GetObject().SetActive(!worker);
    workerBonusText->GetObject().SetActive(counts);
    workerNoBonusText->GetObject().SetActive(worker && !counts);
    managementButton->UpdateTitleText(worker ? "camp.Replace"_text.Get() : "camp.Assign"_text.Get());
    managementButton->SetButtonColor(worker ? KV_SkeletalButton::ButtonColor::Blue : KV_SkeletalButton::ButtonColor::Orange);
}

// Only raises the event with the building; this panel doesn't close itself, and the choice comes
// back through the building.
void UIBuildingStructure::Management() {
    GameBoxHelper::StartVibration(vibrationSelect);
    TheCamp().openBuildingManagement->Raise(data);
}

// ---- wall and gate

bool UIOtherStructure::IsFor(const BuildingData& building) const { return building.BuildingType == BuildingType::OtherStructure; }

void UIOtherStructure::Fill() {
    UIUpgradableStructure::Fill();
    // Here the values come from ProductionBonus, which this type of building must have, and not
    // from ResourceProduction.
    producesText->SetText(bonusLocalized.Get(data->ProductionBonus->GetBonusText(data->Level())));
    bonusText->SetText("+" + data->ProductionBonus->GetBonusText(data->Level() + 1));
}
