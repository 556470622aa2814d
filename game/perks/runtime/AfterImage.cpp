#include "game/perks/runtime/AfterImage.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/figure/Figure.h"
#include "engine/time/Time.h"
#include "game/level/BattleBoard.h"

REGISTER(AfterImage);

static constexpr float beatsASecond = 2;

void AfterImage::OnAfterFrame() {
    auto hero = TheBattle().protagonist->GetValue();
    auto* animator = hero ? hero->GetInChildren<Animator>() : nullptr;
    auto* figure = animator ? animator->Get<FigureModel>() : nullptr;
    auto* own = Get<FigureModel>();
    if (!figure || !own) return;
    Resemble(*figure);
    own->ExpectPose(*animator);
    float beat = std::abs(std::sin(float(std::fmod(Time::Scaled() * beatsASecond, 2.0)) * 3.14159265f / 2));
    GetObject().SetPosition(figure->GetObject().ToWorld(aside * glm::mix(1.f, 0.33f, beat)));
    GetObject().SetTurn(figure->GetObject().GetTurn());
}

void AfterImage::Resemble(const FigureModel& hero) {
    auto& own = *Get<FigureModel>();
    if (own.figure.text != hero.figure.text) own.SetFigure(hero.figure.text);
    own.SetPaint(Paint::OverlayColor, {1, 0.36f, 0.06f});
    own.SetPaint(Paint::Overlay, 0.9f);
    own.SetPaint(Paint::Dither, thickness);
    for (auto& [joint, thing] : hero.GetHeld()) own.Hold(hero.GetShape()->joints[joint].name, thing->name);
}
