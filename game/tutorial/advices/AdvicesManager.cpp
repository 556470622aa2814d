/*
 * Keeps four shared flags on what the player used in the current level, and picks the advices that
 * fit when asked. Events set the flags during play and the start of a level resets them, so
 * Choose() has to be called before the next level starts.
 */
#include "game/tutorial/advices/AdvicesManager.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "game/core/RunBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/HeroBoard.h"
#include "game/level/BattleBoard.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/tutorial/advices/AdviceSO.h"

REGISTER(AdviceSO);
REGISTER(AdvicesManager);

void AdvicesManager::OnFirstFrame() {
    TheRun().onLevelStart->Register(this, &AdvicesManager::OnLevelStart);
    damageBoost->OnStart.Register(this, [this] { usedDamageBoost->SetValue(true); });
    // Only the beginning of a fever counts; its end leaves the flag set.
    TheBattle().feverActive->onChange.Register(this, [this](bool isOn) { if (isOn) usedFever->SetValue(true); });
    TheHero().onSwitchWeapon->Register(this, [this] { usedSecondWeapon->SetValue(true); });
    ThePerks().OnAnyPerkActive.Register(this, [this] { usedPerk->SetValue(true); });
    for (auto* advices : {&mainAdvices, &commonAdvices})
        for (auto& advice : *advices) advice->Init();
}

/// Forgets what the player used in the last level. Its damage boost may still run.
void AdvicesManager::OnLevelStart() {
    // For a boost carried over from the last level OnStart has already come, so the flag takes the
    // boost's present state.
    usedDamageBoost->SetValue(damageBoost->Active());
    usedFever->SetValue(false);
    usedSecondWeapon->SetValue(false);
    usedPerk->SetValue(ThePerks().AutoOn());  // then perks fire by themselves
}

static AdvicesManager::Advices FindThoseThatFit(AdvicesManager::Advices advices) {
    std::erase_if(advices, [](auto& advice) { return !advice->Qualifies(); });
    return advices;
}

AdvicesManager::Advices AdvicesManager::Choose() const {
    Advices chosen = FindThoseThatFit(mainAdvices), others = FindThoseThatFit(commonAdvices);
    if (chosen.size() > most) chosen.resize(most);
    while (chosen.size() < most && !others.empty()) {
        // Erasing each drawn advice keeps it from being drawn again. With one fitting main advice
        // and three common ones, a single draw fills the second place.
        auto drawn = others.begin() + Random::Range(0, int(others.size()));
        chosen.push_back(*drawn);
        others.erase(drawn);
    }
    return chosen;
}
