// Opens and closes the allies section: there the battle stands still, the hero and his allies turn to the player, and the bench
// lies before them. It also loads the roster when the battle's scene begins.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/time/Tween.h"
#include "game/core/pools/Singleton.h"
#include "game/level/LevelShared.h"
#include "game/ui/widgets/InterfaceParts.h"

class AlliesManager;
class BenchManager;
class PopupKeySO;
class TabData;

class RecruitManager : public Singleton<RecruitManager> {
public:
    Usual<TabData> alliesTab;
    Usual<SharedVoidEvent> onLoadAllies;
    Usual<PopupKeySO> infoAlliesPopup{"AboutAllies"};  // shown when the section first opens, if alliesTutorial is over by then
    std::string alliesTutorial = "Allies";               // the tutorial about this section

    static void EnterAlliesSection() { Instance()->Enter(); }
    static void ExitAlliesSection() { Instance()->Exit(); }

    FIELDS(RecruitManager, Component, alliesTab, onLoadAllies, infoAlliesPopup, alliesTutorial)

protected:
    void OnCreate() override;
    int GetOrder() const override { return -35; }

private:
    void Enter();
    void Exit();
    void ExplainOnce();
    void ReleaseUnusedAssets();

    GameCameras cameraBefore{};
    Tween delayEnterAlliesSection;
};
