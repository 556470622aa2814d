/*
 * Fills the panel from the building's data and starts the construction once its cost is paid. The
 * payment reports back through a callback, which may come late, so the building is started first
 * and the panel is touched only if it still exists.
 */
#include "game/camp/screens/buildings/UIBuildStructure.h"
#include "engine/ui/Label.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/ProductionBonus.h"
#include "game/camp/screens/buildings/ResourceSource.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIBuildStructure);

void UIBuildStructure::OnFirstFrame() {
    UIStructurePanel::OnFirstFrame();
    TheCamp().openBuildStructure->Register(this, &UIBuildStructure::Show);
    buildButton->SetupOnClick([this] { Build(); });
}

void UIBuildStructure::Fill() {
    nameText->SetText(data->Name.Get());
    ShowWhatFor();
    // A building without a production of its own must have a ProductionBonus, which is read here
    // unchecked.
    producesText->SetText(data->ResourceProduction ? GetYield(data->Level()) : "+" + data->ProductionBonus->GetBonusText(data->Level()));
    timeText->SetText(GameBoxHelper::SimpleTimeText(data->ConstructionTime));
    buildButton->ShowPrice(data->ConstructionCost, 0, KV_SkeletalButton::ButtonColor::Green);
    if (source) source->Show(data->ConstructionCost, *data);
}

void UIBuildStructure::Build() {
    // The state may have changed since the panel was opened; nothing is bought then.
    if (data->State() != BuildingState::Available) return Close();
    // The callback holds its own reference to the building, because data may point to another one
    // by then, and checks self before it uses the panel.
    data->ConstructionCost.Buy([building = data, self = Ref(this)] {  // a video may end after the panel has gone
        building->StartConstruction();
        if (!self) return;
        self->Close();
        RaiseIfSet(self->onStartBuild);
    }, "use", "building_construct_popup", "");
}
