// The popup about a kind of enemy that has just come: its name, what to beware of, and its figure, which turns. The battle waits.
#pragma once
#include "engine/text/Texts.h"
#include "game/level/LevelShared.h"
#include "game/ui/render/UIRenderZone.h"
#include "game/ui/windows/UIWindow.h"

class KV_Sequence;
class Label;

class UIPopupNewEnemy : public UIWindow {
public:
    UIPopupNewEnemy() { pauseGame = true; }
    Needed<Label> titleText, descriptionText;
    Ref<KV_Sequence> openAnimation, closeAnimation;

    void Show(EnemyClass);

    FIELDS(UIPopupNewEnemy, UIWindow, titleText, descriptionText, openAnimation, closeAnimation)

protected:
    void OnCreate() override;
    void OnOpen() override;
    void OnClose() override;
};
