#include "game/perks/manager/PerksManager.h"
#include "engine/object/World.h"
#include "engine/view/camera/Camera.h"
#include "game/core/RunBoard.h"
#include "game/economy/rewards/UIPopupPremiumReward.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(PerksManager);

void PerksManager::OnFirstFrame() {
    ThePerks().Initialize();
    TheRun().onLevelStart->Register(this, &PerksManager::ReadyAll);
    TheRun().onLevelWin->Register(this, &PerksManager::GiveGifts);
    ThePerks().OnAddBank.Register(this, [this] {  // an open window shows by itself the crates that it gives or sells
        if (!IsCovered()) UIWarnings::ShowWarn(newCrate.Get());
    });
}

void PerksManager::OnFrame() {
    for (auto& slot : ThePerks().perkSlots)
        if (slot && slot->IsOccupied()) slot->EquippedPerk()->PerkUpdate(BattleDelta());
    if (check.IsDue()) ThePerks().Refill();
}

/// The hero's place in window pixels, from which the gifts fly to the interface.
Vector3 PerksManager::GetHeroOnScreen() const {
    auto hero = TheBattle().protagonist->GetValue();
    auto* camera = Camera::GetMain();
    return hero && camera ? Vector3(Vector2(camera->ToScreen(hero->GetPosition() + Vector3(0, 1, 0))), 0) : Vector3(0);
}

void PerksManager::GiveGifts() {
    int level = TheRun().Level();
    for (auto& gift : gifts) {
        if (level < gift.level || (level - gift.level) % gift.every != 0) continue;
        gift.reward.CollectReward(1, GetHeroOnScreen());
        GameBoxHelper::SendInfoEarn(gift.reward, "perk_gift", fmt::format("level_{}", level), "reward");
        if (level == gift.level && gift.reward.RewardType == RewardType::Currency) Introduce(gift.reward);
    }
}

/// Shows a popup for the first gift of a kind; later ones only fly in.
void PerksManager::Introduce(const Reward& reward) {
    LevelBreak::Ask(Occasion::Gift, Moment::Break, {this, [reward] {
        if (auto* popup = TheWorld().Find<UIPopupPremiumReward>()) popup->Show("reward.Gift"_text.Get(), Worth::Today(reward), reward.PaidIn());
    }});
}

void PerksManager::ReadyAll() {
    for (auto& slot : ThePerks().perkSlots)
        if (slot && slot->IsOccupied()) slot->EquippedPerk()->ResetCooldown();
}
