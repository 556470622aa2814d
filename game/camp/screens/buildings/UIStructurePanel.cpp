#include "game/camp/screens/buildings/UIStructurePanel.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/shared/Hear.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/camp/scene/Building.h"
#include "game/camp/screens/buildings/BuildingStage.h"
#include "game/camp/screens/buildings/ResourceSource.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIStructurePanel);

void UIStructurePanel::OnFirstFrame() {
    TheCamp().campTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
    if (source) source->onGo.Register(this, &UIStructurePanel::GoTo);
}

/// Closes this panel, and opens the one that a tap on that building would open.
void UIStructurePanel::GoTo(const Ref<BuildingData>& building) {
    Close();
    After(this, 0.35f, Clock::Real, [building] {
        if (!TheCamp().campTab->IsOpen()) return;  // the player has left: the panel would open over the battle
        for (auto* one : TheWorld().FindAll<Building>())
            if (one->data == building) return LevelBreak::Ask(Occasion::Help, Moment::OverThis, {one, &Building::OnClick});
    });
}

void UIStructurePanel::Show(const Ref<BuildingData>& building) {
    if (IsOpen() || !IsFor(*building)) return;
    data = building;
    Open();
    Fill();
}

void UIStructurePanel::OnFrame() {
    if (IsOpen() && contUpdate.IsDue()) Fill();
}

BuildingStage* UIStructurePanel::GetStage() const { return TheWorld().Find<BuildingStage>(); }

/// Refreshes the panel at once when the building changes: the next tap on a button must not pay for a wait that is over.
void UIStructurePanel::Listen(bool isOn) {
    for (auto* event : {&data->onRemoveMinutes, &data->onFinishConstruction, &data->onEndUpgraded}) Hear(*event, isOn, this, &UIStructurePanel::Fill);
    Hear(data->onUpdateWorker, isOn, this, &UIStructurePanel::Fill);
}

void UIStructurePanel::OnOpen() {
    Listen(true);
    if (auto* stage = GetStage()) stage->Show(*data);
}

void UIStructurePanel::OnClose() {
    Listen(false);
    if (auto* stage = GetStage()) stage->Hide();
}

void UIStructurePanel::ShowWhatFor() {
    descriptionText->SetText(data->Description.Get());
    if (benefitText) benefitText->SetText(data->Benefit.Get());
}

std::string UIStructurePanel::GetNameAndLevel() const { return fmt::format("{} · {}", data->Name.Get(), levelLocalized.Get(data->Level())); }

/// The amount of one tick, rounded down, but fine enough to tell it from the next level's.
std::string UIStructurePanel::GetTickAmount(int level) const {
    double amount = data->ResourceProduction->GetAmount(data->GetYield(level)), parts = amount >= 100 ? 1 : amount >= 1 ? 10 : 100;
    return KV_KiloFormat::FormatStrength(std::floor(amount * parts) / parts);
}

std::string UIStructurePanel::GetTickTime(int level) const {
    return GameBoxHelper::SimpleTimeText(TimeSpan::FromSeconds(std::trunc(data->GetTickSeconds(level))));
}

std::string UIStructurePanel::GetYield(int level) const {
    return everyLocalized.Get(GameBoxHelper::GetEmoji(data->ResourceProduction->Resource) + " " + GetTickAmount(level), GetTickTime(level));
}

std::string UIStructurePanel::GetNextYield() const {
    int next = data->Level() + 1;
    return data->ResourceProduction->IsByPace() ? GetTickTime(next) : GetTickAmount(next);
}
