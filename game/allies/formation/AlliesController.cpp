#include "game/allies/formation/AlliesController.h"
#include "engine/object/Contains.h"
#include "engine/physics/Physics.h"
#include "engine/time/Tween.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/formation/AllyController.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/level/BattleBoard.h"

REGISTER(AlliesController);

void AlliesController::OnFirstFrame() {
    for (std::size_t i = 0; i < slots.size(); ++i) slots[i]->Setup(int(i));
    nearEnemies.reserve(256);
    auto& roster = TheRoster();
    if (roster.Initialized()) Populate();
    else roster.OnInitialize.Register(this, &AlliesController::Populate);
    auto arrive = [this](AllyController& ally) { Welcome(ally); };
    auto leave = [this](const SavedAlly& ally) { Remove(ally); };
    auto strengthen = [this](const SavedAlly& ally) {
        if (auto kept = GetAllyControllerBySave(ally)) {
            kept->MergeFX();
            kept->UpdateAllyTier();
        }
        TheBattle().onModifyAllies->Raise();
    };
    roster.OnPutAllyInSlot.Register(this, [=, this](const SavedAlly& ally) { AddAllyInSlot(ally, arrive); });
    roster.OnChangeInStorageSlot.Register(this, [=, this](const SavedAlly& placed, const SavedAlly& left) { leave(left); AddAllyInSlot(placed, arrive); });
    roster.UpdateAlliesOnMerge.Register(this, [=](const SavedAlly& used, const SavedAlly& kept) { leave(used); strengthen(kept); });
    roster.UpdateAllyOnMerge.Register(this, strengthen);
    roster.OnReturnToStorage.Register(this, leave);
    roster.OnDiscardByButton.Register(this, leave);
    TheBattle().onBossDie->Register(this, &AlliesController::CheerGiantsFall);
}

// ---- who is there

void AlliesController::Populate() {
    auto placed = TheRoster().AlliesSlot();  // a copy, since AddAllyInSlot may send some back to the bench
    for (auto& ally : placed) AddAllyInSlot(ally, {});
}

void AlliesController::AddAllyInSlot(const SavedAlly& ally, Added added) {
    if (ally->SlotIndex >= int(slots.size())) return TheRoster().MoveStorage(ally);  // saved by a version with more slots
    TheRoster().GetAllyData(*ally)->InstantiateTemplate([self = Ref<AlliesController>(this), ally, added](const Ref<Template>& figure) {
        if (self && figure) self->Place(ally, figure->Instantiate(), added);
    });
}

/// Puts a loaded figure into its slot, unless the ally has left the formation in the meantime.
void AlliesController::Place(const SavedAlly& ally, SceneObject& object, const Added& added) {
    auto* made = object.Get<AllyController>();
    if (!made || !Contains(TheRoster().AlliesSlot(), ally) || GetAllyControllerBySave(ally)) return Destroy(object);
    allies.emplace_back(made);
    made->Configure(TheRoster().GetAllyData(*ally), ally, *this);
    slots[ally->SlotIndex]->SetAlly(made);
    made->ResetAlly();
    if (added) added(*made);
    TheBattle().onModifyAllies->Raise();
}

/// Lets a new ally do what the others do. Rewards may bring it while the battle goes on: then it fights at once.
void AlliesController::Welcome(AllyController& ally) {
    bool isInSection = TheBattle().alliesSection->GetValue();
    ally.SetAllieSection(isInSection);
    ally.MergeFX();
    if (!isInSection && TheBattle().playerAttacking->GetValue()) StartAttack(lastTarget);
}

void AlliesController::Remove(const SavedAlly& save) {
    Ref<AllyController> ally = GetAllyControllerBySave(save);
    if (!ally) return;
    std::erase(allies, ally);
    ally->Slot()->Clear();
    Destroy(ally->GetObject());
    TheBattle().onModifyAllies->Raise();
}

Ref<AllyController> AlliesController::GetAllyControllerBySave(const SavedAlly& save) const {
    auto found = std::ranges::find_if(allies, [&](auto& ally) { return ally && ally->GetAllySave() == save; });
    return found == allies.end() ? nullptr : *found;
}

void AlliesController::RemoveAllyController(const Ref<AllyController>& ally) { std::erase(allies, ally); }

SlotPosition* AlliesController::FindFreeSlot() const {
    auto found = std::ranges::find_if(slots, [](auto& slot) { return slot->CanPut(); });
    return found == slots.end() ? nullptr : found->Get();
}

// ---- what the hero does

template <class Act>
void AlliesController::EachAlly(Act act) const {
    for (auto& ally : allies) if (ally) act(*ally);
}

/// Gives each ally the nearest attack point that is left. A ranged one stays in its slot, but the point before it is kept free.
void AlliesController::StartAttack(const Ref<EnemyTarget>& target) {
    lastTarget = target;
    std::vector<Ref<SceneObject>> free = attackPositions;
    std::erase_if(free, [](auto& point) { return !point; });
    EachAlly([&](AllyController& ally) {
        auto nearest = std::ranges::min_element(free, {}, [&](auto& point) { return glm::distance(ally.GetObject().GetPosition(), point->GetPosition()); });
        ally.StartAttack(target, nearest == free.end() ? nullptr : *nearest);
        if (nearest != free.end()) free.erase(nearest);
    });
}

/// Lets the allies raise their weapons one after the other, once the fallen giant has hit the road.
void AlliesController::CheerGiantsFall() {
    float seconds = 0.7f;
    EachAlly([&](AllyController& ally) { After(&ally, seconds += 0.06f, Clock::Real, [&ally] { ally.RaiseWeapon(); }); });
}

void AlliesController::ResetAllies() { EachAlly([](AllyController& ally) { ally.ResetAlly(); }); }
void AlliesController::StopAllies() { EachAlly([](AllyController& ally) { ally.StopAlly(); }); }
void AlliesController::BackRun() { EachAlly([](AllyController& ally) { ally.BackRun(); }); }
void AlliesController::PoseWithHero() {
    for (std::size_t i = 0; i < std::min(allies.size(), posePositions.size()); ++i)
        if (allies[i]) allies[i]->PoseAt(posePositions[i]);
}
void AlliesController::SetEscapeAllies() { EachAlly([](AllyController& ally) { ally.EscapeAlly(); }); }

void AlliesController::SetAllieSection(bool isOpen) {
    if (campfire) campfire->SetActive(isOpen);
    EachAlly([&](AllyController& ally) { ally.SetAllieSection(isOpen); });
}

bool AlliesController::AreAllAlliesAttacking() const {
    return std::ranges::all_of(allies, [](auto& ally) { return !ally || ally->CanAttack(); });
}

LargeValue AlliesController::GetAlliesNormalDPS() const {
    LargeValue sum = 0;
    EachAlly([&](AllyController& ally) { sum += ally.GetNormalAllyDPS(); });
    return sum;
}

// ---- whom they see

void AlliesController::OnStep() {
    const float here = GetObject().GetPosition().z;
    stride = std::max(0.f, here - std::exchange(before, here));
    if (allies.empty()) look.MakeDue();  // the first ally that comes sees enemies at once
    else if (look.IsDue(Time::Delta())) LookRound();
}

Vector3 AlliesController::GetWayOutOfOthers(const AllyController& ally) const {
    constexpr float apart = 1.1f, tolerated = 0.1f;
    Vector3 way(0);
    EachAlly([&](AllyController& other) {
        Vector3 from = (ally.GetObject().GetPosition() - other.GetObject().GetPosition()) * Vector3(1, 0, 1);
        float distance = glm::length(from);
        if (distance > 0.01f && distance < apart) way += from * ((apart - distance) / distance);
    });
    return glm::length(way) < tolerated ? Vector3(0) : way;
}

float AlliesController::GetRoomRound(const AllyController& ally) const {
    float nearest = std::numeric_limits<float>::max();
    EachAlly([&](AllyController& other) {
        if (&other != &ally) nearest = std::min(nearest, glm::distance(other.GetObject().GetPosition(), ally.GetObject().GetPosition()));
    });
    return nearest;
}

void AlliesController::LookRound() {
    ++looksRound;
    nearEnemies.clear();
    float range = 0;
    EachAlly([&](AllyController& ally) { range = std::max(range, ally.GetRange()); });
    std::array<Ref<Collider>, 256> near;
    Vector3 hero = GetObject().GetPosition();
    int count = Physics::OverlapSphere(hero, range, near, LayerMask::Of(9));
    for (int i = 0; i < count; ++i) {
        SceneObject& object = near[i]->GetObject();
        if (auto* enemy = object.Get<EnemyTarget>()) nearEnemies.push_back({enemy, glm::distance(object.GetPosition(), hero)});
    }
}
