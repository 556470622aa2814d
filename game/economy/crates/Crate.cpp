#include "game/economy/crates/Crate.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/system/Random.h"
#include "engine/time/Tween.h"
#include "game/level/BattleBoard.h"

REGISTER(Crate);

static void Animate(SceneObject& model, const char* trigger) {
    if (auto* animator = model.GetInChildren<Animator>()) animator->SetTrigger(trigger);
}
static void Switch(const Ref<SceneObject>& effect, bool isOn) { if (effect) effect->SetActive(isOn); }

void Crate::OnCreate() {
    TheBattle().crateOnRoad->SetValue(&GetObject());
    TheBattle().openCrate->Register(this, &Crate::Open);
    TheBattle().onEndCrate->Register(this, &Crate::TakeThings);
}

SceneObject& Crate::GetModel(const Template& wanted) {
    auto known = std::ranges::find(crates, &wanted, &Model::made);
    if (known == crates.end()) known = crates.insert(crates.end(), {&wanted, &wanted.Instantiate(&GetObject())});
    return *known->object;
}

std::span<const std::shared_ptr<SceneObject>> Crate::Things() const {
    SceneObject* things = model ? model->FindDescendant("Things") : nullptr;
    return things ? things->GetChildren() : std::span<const std::shared_ptr<SceneObject>>();
}

void Crate::Show(const Template& look, Vector3 position) {
    if (model) model->SetActive(false);
    model = &GetModel(look);
    collected = false;
    spawned = true;
    GetObject().SetPosition(position);
    GetObject().SetActive(true);
    model->SetActive(true);
    Animate(*model, "Idle");
    for (auto& thing : Things()) {
        Tween::KillAll(thing.get());
        thing->SetActive(false);
    }
    Switch(idleEffect, true);
    Switch(openEffect, false);
    Tween::KillAll(model.Get());
    model->SetLocalScale(Vector3(1));
    model->SetLocalPosition({0, fallHeight, 0});
    Tween::MoveLocally(*model, {}, fallSeconds, Clock::Scaled).SetEase(Ease::OutBounce);
}

void Crate::Hide() {
    spawned = false;
    GetObject().SetActive(false);
}

void Crate::Open() {
    if (!spawned || std::exchange(collected, true)) return;
    After(this, secondsToKick, Clock::Real, [this] { BurstOpen(); });
    if (collect) collect(GetObject().GetPosition());
}

/// Lets the things in the crate leap out in a half circle, away from the hero. They come to rest behind the crate.
void Crate::BurstOpen() {
    Animate(*model, "Open");
    Switch(idleEffect, false);
    Switch(openEffect, true);
    float part = 190 / float(std::max<std::size_t>(Things().size(), 1)), turn = -95 - part / 2;
    for (auto& thing : Things()) {
        Vector3 aside = TurnFromDegrees({0, turn += part, 0}) * Vector3(0, 0, Random::Range(1.7f, 2.6f));
        thing->SetActive(true);
        thing->SetLocalPosition({0, 0.6f, 0});
        thing->SetLocalScale(Vector3(1.5f));
        Tween::MoveLocally(*thing, aside, 0.7f, Clock::Real).SetAxes(Axes::XZ).SetEase(Ease::Linear);
        Tween::MoveLocally(*thing, {0, 3.2f, 0}, 0.3f, Clock::Real).SetAxes(Axes::Y).SetEase(Ease::OutQuad);
        Tween::MoveLocally(*thing, {}, 0.4f, Clock::Real).SetAxes(Axes::Y).SetEase(Ease::OutBounce).SetDelay(0.3f);
        Tween::Turn(*thing, {0, 540, 0}, 0.7f, Clock::Real);
    }
}

/// Makes the open crate and its things vanish, so that nothing is left in the hero's way.
void Crate::TakeThings() {
    if (!model || !collected) return;
    Tween::Scale(*model, 0, 0.4f, Clock::Real).SetEase(Ease::InBack);
    for (auto& thing : Things()) Tween::Scale(*thing, 0, 0.25f, Clock::Real);
}
