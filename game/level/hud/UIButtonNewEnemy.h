// A small button with the face of a kind of enemy that the player has just met for the first time. A tap opens UIPopupNewEnemy; if the
// player doesn't tap it, the button vanishes after nine won levels. If several kinds are new, they are shown one after the other.
#pragma once
#include "game/level/LevelShared.h"

class Button;
class KV_UtilityAnimations;
class Picture;

class UIButtonNewEnemy : public Component {
public:
    Needed<Button> buttonEnemy;
    Needed<Picture> iconEnemy;
    Needed<KV_UtilityAnimations> animation;

    void ShowButtonNewEnemy(EnemyClass);
    void OnClickButton();
    void EndShow();
    void OnStartLevel();
    void CheckShow();
    void OnLevelWin();
    void Hide();
    void OnStartEndChallenge(bool isStart);

    FIELDS(UIButtonNewEnemy, Component, buttonEnemy, iconEnemy, animation)
    OPERATIONS(UIButtonNewEnemy, ShowButtonNewEnemy, OnClickButton, EndShow, Hide)

protected:
    void OnFirstFrame() override;

private:
    std::vector<EnemyClass> enemyClasses;  // kinds that are still to be shown
    EnemyClass enemyClass = EnemyClass::Undead;
    bool showing = false;
    int contLevels = 0;  // won since it appeared
};
