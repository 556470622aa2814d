#include "game/allies/roster/RecruitManager.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/level/BattleBoard.h"
#include "game/progression/Gate.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/popups/PopupManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(RecruitManager);

void RecruitManager::OnCreate() {
    Instance();  // makes this one the instance
    TheAllies().bench->Initialize();
    TheRoster().Initialize();
    onLoadAllies->Raise();
    alliesTab->OnOpen.Register(this, &RecruitManager::Enter);
    alliesTab->OnClose.Register(this, &RecruitManager::Exit);
}

void RecruitManager::Enter() {
    using enum CanvasTypes;
    TheInterface().switchCanvases->Raise(CanvasEnablesData{AlliesSection, CanvasOptions::OnlyThisActivated});
    for (CanvasTypes canvas : {HUD, Quest, Navigation, Tutorial, PopupsFront})
        TheInterface().switchCanvases->Raise(CanvasEnablesData{canvas, CanvasOptions::Enable});
    cameraBefore = TheBattle().liveCamera->GetValue();
    TheBattle().changeCamera->Raise(GameCameras::AlliesSection);
    TheBattle().alliesSection->SetValue(true);
    delayEnterAlliesSection.Kill();
    delayEnterAlliesSection = After(this, 0.5f, Clock::Real, [this] { PauseManager::PauseGame(GetObject(), true); ExplainOnce(); });
}

/// Shows the explanation when the section opens for the first time; never if its tutorial is still to come, since that explains it.
void RecruitManager::ExplainOnce() {
    auto& save = *TheRoster().alliesSave;
    if (!save.Get("OpenAlliesInfo", true)) return;
    save.Set("OpenAlliesInfo", false);
    if (PopupManager::HasInstance() && Gate{.tutorial = alliesTutorial}.IsOpen())
        LevelBreak::Ask(Occasion::Help, Moment::Free, {infoAlliesPopup.Get(), &PopupKeySO::Show});
}

void RecruitManager::Exit() {
    TheInterface().switchCanvases->Raise(CanvasEnablesData{CanvasTypes::AlliesSection, CanvasOptions::OnlyThisDisabled});
    ReleaseUnusedAssets();
    TheBattle().changeCamera->Raise(cameraBefore);
    PauseManager::PauseGame(GetObject(), false);
    delayEnterAlliesSection.Kill();
    delayEnterAlliesSection = After(this, 0.5f, Clock::Real, [] { TheBattle().alliesSection->SetValue(false); });
}

/// Releases the figures of all kinds that are not in the formation: outside the section they are not seen.
void RecruitManager::ReleaseUnusedAssets() {
    for (int kind = 0; kind < int(TheRoster().Allies().size()); ++kind)
        if (std::ranges::find(TheRoster().AlliesSlot(), kind, &AllySave::IndexAlly) == TheRoster().AlliesSlot().end())
            TheRoster().Allies()[kind]->ReleaseLoadedAssets();
}
