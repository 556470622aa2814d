#include "game/level/hud/UIBossFight.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/world/WorldMarks.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/bank/BankDoor.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/abilities/EnemySpawn.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/level/run/ChallengeLevel.h"
#include "game/level/run/GiantLessons.h"
#include "game/level/GameSpeed.h"

REGISTER(UIBossFight);

static constexpr float slideSeconds = 0.35f;

void UIBossFight::OnCreate() {
    SetShown(false);
    TheBattle().finalBoss->onChange.Register(this, &UIBossFight::Show);
}

void UIBossFight::OnDestroy() { WorldMarks::HideBars(false); }

void UIBossFight::SetShown(bool isShown) {
    levelRect->GetObject().SetActive(isShown);
    bossFightRect->GetObject().SetActive(isShown);
    for (auto& covered : covers) if (covered) covered->SetAlpha(isShown ? 0 : 1);
    WorldMarks::HideBars(isShown);
}

float UIBossFight::Speed() const { return std::max(TheBattle().battleSpeed->GetValue(), 0.01f); }

/// What sets this giant apart from the usual one, by his own data. If he comes again, only what he has learnt since.
static std::string GetTraits(const SceneObject& boss) {
    constexpr float usualSpeed = 2.2f, usualCooldown = 2.2f, clearly = 1.5f;
    auto* giant = boss.Get<EnemyController>();
    if (!giant) return "";
    if (auto* lessons = boss.Get<GiantLessons>(); lessons && lessons->Today()) return lessons->Today()->told.Get();
    std::string traits;
    bool runs = giant->Stats().Speed > usualSpeed * clearly, strikes = giant->Stats().AttackCooldown < usualCooldown / clearly;
    for (auto& [text, isSo] : {std::pair<LocalizedString, bool>{"boss.Leaps"_text, giant->leapAttack}, {"boss.Calls"_text, boss.Get<EnemySpawn>()},
                               {"boss.Runs"_text, runs}, {"boss.Strikes"_text, strikes}})
        if (isSo) traits += (traits.empty() ? "" : "\n") + text.Get();
    return traits;
}

void UIBossFight::Write() {
    bool isVault = TheBattle().finalBoss->GetValue()->Get<BankDoor>();
    bossFightText->SetLocalized(isVault ? LOC_BankSafe : LOC_BossFight);
    traitsText->SetText(GetTraits(*TheBattle().finalBoss->GetValue()));
    if (auto challenge = ChallengeLevel::Current()) levelText->SetText(challenge->GetTitle());
    else levelText->SetLocalized(LOC_Level, TheRun().Level());
}

/// The place outside the window, which may be wider than the screen that the positions are made for.
Vector2 UIBossFight::Outside(float closed) const {
    constexpr float narrowest = 1440;
    return {closed + std::copysign((Get<Element>()->GetSize().x - narrowest) / 2, closed), 0};
}

Tween UIBossFight::Slide(Element& line, float x, Ease ease, float delay) {
    return ElementTween::Slide(line, {x, 0}, slideSeconds / Speed(), Clock::Scaled).SetAxes(Axes::X).SetEase(ease).SetDelay(delay / Speed());
}

void UIBossFight::Show() {
    for (auto& tween : std::exchange(running, {})) tween.Kill();
    if (!TheBattle().finalBoss->GetValue()) return SetShown(false);
    SetShown(true);
    Write();
    levelRect->SetAnchoredPosition(Outside(levelPosClose));
    bossFightRect->SetAnchoredPosition(Outside(bossFightPosClose));
    running = {Slide(*levelRect, levelPosOpen, Ease::OutBack, delayToShow), Slide(*bossFightRect, bossFightPosOpen, Ease::OutBack, delayToShow),
               After(this, (delayToShow + timeToHide) / Speed(), Clock::Real, [this] { Hide(); })};
}

void UIBossFight::Hide() {
    running = {Slide(*levelRect, Outside(levelPosClose).x, Ease::InBack, 0),
               Slide(*bossFightRect, Outside(bossFightPosClose).x, Ease::InBack, 0).OnComplete(this, [this] { SetShown(false); })};
}
