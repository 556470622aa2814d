#include "game/level/hud/UIButtonNewEnemy.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/kinds/EnemyData.h"

REGISTER(UIButtonNewEnemy);

void UIButtonNewEnemy::OnFirstFrame() {
    buttonEnemy->onClick.Register(this, &UIButtonNewEnemy::OnClickButton);
    TheBattle().showNewEnemy->Register(this, &UIButtonNewEnemy::ShowButtonNewEnemy);
    TheRun().onLevelWin->Register(this, &UIButtonNewEnemy::OnLevelWin);
    TheRun().onLevelLose->Register(this, &UIButtonNewEnemy::Hide);
    TheRun().onLevelStart->Register(this, &UIButtonNewEnemy::OnStartLevel);
    TheBattle().challengeMode->onChange.Register(this, &UIButtonNewEnemy::OnStartEndChallenge);
}

void UIButtonNewEnemy::ShowButtonNewEnemy(EnemyClass kind) {
    if (showing) return enemyClasses.push_back(kind);
    enemyClass = kind;
    contLevels = 0;
    auto enemy = EnemyData::Find(kind);
    if (!enemy || !enemy->Icon) return;
    iconEnemy->SetSprite(enemy->Icon);
    showing = true;
    animation->PopIn();
}

void UIButtonNewEnemy::OnClickButton() {
    TheBattle().tellAboutEnemy->Raise(enemyClass);
    EndShow();
}

/// The next one stays in the queue until its own notice ends.
void UIButtonNewEnemy::EndShow() {
    showing = false;
    if (auto shown = std::ranges::find(enemyClasses, enemyClass); shown != enemyClasses.end()) enemyClasses.erase(shown);
    if (enemyClasses.empty()) Hide();
    else ShowButtonNewEnemy(enemyClasses.front());
}

void UIButtonNewEnemy::OnLevelWin() {
    ++contLevels;
    Hide();
}
void UIButtonNewEnemy::Hide() { if (animation->GetObject().IsActiveSelf()) animation->PopOut(); }
void UIButtonNewEnemy::CheckShow() { if (showing) animation->PopIn(); }
void UIButtonNewEnemy::OnStartEndChallenge(bool isStart) { if (isStart) Hide(); }

void UIButtonNewEnemy::OnStartLevel() {
    if (TheBattle().challengeMode->GetValue()) return;
    if (contLevels <= 8) return CheckShow();
    contLevels = 0;
    EndShow();
}
