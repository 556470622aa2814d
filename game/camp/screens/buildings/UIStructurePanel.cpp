#include "game/camp/screens/buildings/UIStructurePanel.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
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
#include "game/ui/windows/PauseManager.h"

REGISTER(UIStructurePanel);

void UIStructurePanel::OnFirstFrame() {
    TheCamp().campTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
    if (source) source->onGo.Register(this, &UIStructurePanel::GoTo);
}

/// To where it stands: what a tap on it opens follows from its state.
void UIStructurePanel::GoTo(const Ref<BuildingData>& building) {
    Close();
    After(this, 0.35f, Clock::Real, [building] {
        for (auto* one : TheWorld().FindAll<Building>())
            if (one->data == building) return one->OnClick();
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

void UIStructurePanel::OnOpen() {
    PauseManager::PauseGame(GetObject(), true);
    if (auto* stage = GetStage()) stage->Show(*data);
}

void UIStructurePanel::OnClose() {
    PauseManager::PauseGame(GetObject(), false);
    if (auto* stage = GetStage()) stage->Hide();
}

void UIStructurePanel::ShowWhatFor() {
    descriptionText->SetText(data->Description.Get());
    if (benefitText) benefitText->SetText(data->Benefit.Get());
}

std::string UIStructurePanel::GetNameAndLevel() const { return fmt::format("{} · {}", data->Name.Get(), levelLocalized.Get(data->Level())); }

/// Ticks are short and bring little: an hour shows what an upgrade adds.
std::string UIStructurePanel::GetPerHour(int level) const {
    double perHour = data->ResourceProduction->GetAmount(data->GetPerHour(level));
    return perHour < 10 || perHour > 1000 ? KV_KiloFormat::FormatNumber(perHour) : KV_KiloFormat::FormatNumberLessDecial(perHour);
}

std::string UIStructurePanel::GetYield(int level) const {
    const auto& production = *data->ResourceProduction;
    std::string icon = GameBoxHelper::GetEmoji(production.Resource) + " ";
    if (!production.IsByPace()) return perHourLocalized.Get(icon + GetPerHour(level));
    auto tick = TimeSpan::FromSeconds(std::trunc(data->GetTickSeconds(level)));
    return everyLocalized.Get(icon + KV_KiloFormat::FormatNumber(data->GetBuildingProduction(level)), GameBoxHelper::SimpleTimeText(tick));
}

std::string UIStructurePanel::GetNextYield() const {
    int next = data->Level() + 1;
    if (!data->ResourceProduction->IsByPace()) return GetPerHour(next);
    return GameBoxHelper::SimpleTimeText(TimeSpan::FromSeconds(std::trunc(data->GetTickSeconds(next))));
}
