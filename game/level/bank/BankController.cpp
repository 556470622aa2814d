#include "game/level/bank/BankController.h"
#include "engine/data/Registry.h"
#include "engine/figure/FigureModel.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"

REGISTER(BankController);

void BankController::OnEnable() { TheRun().onLevelStart->Register(this, &BankController::FinalChallenge); }

void BankController::OnDisable() {
    TheRun().onLevelStart->Unregister(this, &BankController::FinalChallenge);
    swing.Kill();
    shudder.CompleteNow();
    if (doorMeshRenderer) doorMeshRenderer->SetPaint(Paint::Wound, 0);
    isOpen = false;
    ShowWalls(1);
    if (door) door->SetLocalDegrees({0, closedRotation, 0});
}

void BankController::FinalChallenge() {
    TheBattle().finalChallenge->SetValue(true);
    TheBattle().finalBoss->SetValue(doorCenter, true);
    TheBattle().requestFinalChallenge->Raise();
}

void BankController::Shudder(float damaged) {
    shudder.CompleteNow();
    shudder = Tween::PunchPosition(*door, {0, 0, 0.07f + 0.1f * damaged}, 0.25f, Clock::Scaled);
    if (doorMeshRenderer) doorMeshRenderer->SetPaint(Paint::Wound, damaged * 0.7f);
}

void BankController::OnDestroyDoor() {
    swing = Tween::Turn(*door, {0, openedRotation, 0}, 0.4f, Clock::Scaled).SetEase(Ease::OutBounce);
    isOpen = true;
    wayAtFirst = GetWayToHero();
    TheBattle().onDoorBroke->Raise();
}

float BankController::GetWayToHero() const {
    auto hero = TheBattle().protagonist->GetValue();
    return hero ? door->GetPosition().z - hero->GetPosition().z : 0;
}

void BankController::ShowWalls(float share) {
    for (auto* wall : {&wallMeshRenderer, &doorMeshRenderer})
        if (*wall) (*wall)->SetPaint(Paint::Dither, share);
}

void BankController::OnFrame() {
    auto hero = TheBattle().protagonist->GetValue();
    if (!isOpen || !hero) return;
    ShowWalls(wayAtFirst > 0 ? std::clamp(GetWayToHero() / wayAtFirst, 0.f, 1.f) : 0);
    if (hero->GetPosition().z < point->GetPosition().z) return;
    isOpen = false;
    TheBattle().completeChallenge->Raise();
}
