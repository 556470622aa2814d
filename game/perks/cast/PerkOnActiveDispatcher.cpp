#include "game/perks/cast/PerkOnActiveDispatcher.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"
#include "game/perks/cast/PerkBehaviourSO.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"

REGISTER(PerkOnActiveDispatcher);

void PerkOnActiveDispatcher::OnFirstFrame() {
    if (ThePerks().Initialized()) Initialize();
    else ThePerks().OnInitialize.Register(this, &PerkOnActiveDispatcher::Initialize);
}

void PerkOnActiveDispatcher::Initialize() {
    for (auto& slot : ThePerks().perkSlots) {
        if (!slot) continue;
        slot->OnEquip.Register(this, &PerkOnActiveDispatcher::OnSlotEquip);
        slot->OnUnequip.Register(this, &PerkOnActiveDispatcher::OnSlotUnequip);
        if (slot->IsOccupied()) OnSlotEquip(slot->EquippedPerk());
    }
}

void PerkOnActiveDispatcher::OnSlotEquip(Ref<PerkSO> perk) { perk->OnActive.Register(this, &PerkOnActiveDispatcher::TryExecute); }
void PerkOnActiveDispatcher::OnSlotUnequip(Ref<PerkSO> perk) { perk->OnActive.Unregister(this, &PerkOnActiveDispatcher::TryExecute); }

// ---- by themselves

void PerkOnActiveDispatcher::OnFrame() {
    if (!enableAutoTrigger || !ThePerks().AutoOn()) return;
    autoTimer += BattleDelta();
    if (autoTimer < std::max(autoCheckInterval, 0.01f)) return;
    autoTimer = 0;
    if (auto* player = FindPlayer(); player && player->CanPlay()) AutoTriggerScan(*player);
}

void PerkOnActiveDispatcher::AutoTriggerScan(const PlayerController& player) {
    for (auto& slot : ThePerks().perkSlots) {
        Ref<PerkSO> perk = slot && !slot->IsLocked() ? slot->EquippedPerk() : nullptr;
        if (perk && perk->State() == PerkState::Ready && IsWanted(*perk, player)) perk->Active();
    }
}

bool PerkOnActiveDispatcher::IsWanted(const PerkSO& perk, const PlayerController& player) const {
    if (player.health->PercentHealth() > perk.triggerHealth) return false;
    return !perk.hasTriggerDistance || HasEnemyWithinTrigger(player.GetObject().GetPosition(), std::max(perk.triggerDistance, 0.01f));
}

bool PerkOnActiveDispatcher::HasEnemyWithinTrigger(Vector3 origin, float radius) const {
    auto near = PerkAreaQuery::QueryEnemies(PerkColliderShape::Cylinder, enemyMask, origin, {}, origin, radius);
    return std::ranges::any_of(near, [](auto& enemy) { return !enemy->Died(); });
}

// ---- a cast

void PerkOnActiveDispatcher::TryExecute(Ref<PerkSO> perk) {
    for (auto* behaviour : Statics<Content>().All<PerkBehaviourSO>())
        if (behaviour->perk == perk && behaviour->caster) return behaviour->caster->Cast(MakeContext(perk));
    Log::Warning("[PerkDispatcher] No behaviour/caster configured for {}", perk->name);
}

PerkExecutionContext PerkOnActiveDispatcher::MakeContext(const Ref<PerkSO>& of) const {
    const PerkSO& perk = *of;
    PerkExecutionContext context{.enemyMask = enemyMask.bits, .value = perk.Value(), .duration = std::max(perk.duration, 0.f), .data = of};
    context.owner = TheBattle().protagonist->GetValue();
    context.player = FindPlayer();
    context.castOrigin = context.owner->GetPosition();
    if (perk.hasRange) context.range = std::max(perk.range, 0.f);
    if (perk.colliderShape != PerkColliderShape::NoAoE) context.colliderSize = std::max(perk.colliderSize, 0.f);
    context.targetPoint = TargetingHelper::ResolveTargetPoint(context.castOrigin, context.range, context.enemyMask, context.owner->GetAhead());
    return context;
}

PlayerController* PerkOnActiveDispatcher::FindPlayer() const {
    auto hero = TheBattle().protagonist->GetValue();
    return hero ? hero->Get<PlayerController>() : nullptr;
}
