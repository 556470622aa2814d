// Fixture for tests of perks: perks with round numbers, fired beside a hero whose own shots do next to no damage.
#pragma once
#include "game/hero/HeroBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"
#include "game/perks/cast/PerkBehaviourSO.h"
#include "game/perks/cast/PerkOnActiveDispatcher.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/data/PerkValuesHelperSO.h"
#include "tests/HeroInBattle.h"

class PerkInBattle : public HeroInBattle {
protected:
    PerkOnActiveDispatcher* battle = nullptr;

    void SetUp() override {
        HeroInBattle::SetUp();
        battle = Find<Template>("FiredPerks").Instantiate().Get<PerkOnActiveDispatcher>();
        TheBattle().battleSpeed->SetValue(1);
        TheHero().heroDamage->SetValue(1e-3);  // a perk of 50 takes 50
        Find<PerkValuesHelperSO>("PerkValues").perkMultiplier = 1e5f;
    }
    /// A perk that does what the game's caster of that name does.
    PerkSO& MakePerk(const std::string& caster, float value = 50, float duration = 2) {
        auto& perk = Statics<Content>().Make<PerkSO>(caster);
        perk.xValues = {value};
        perk.otherValueA = 50;
        perk.otherValueTypeA = PerkOtherValueType::Percentage;
        perk.castingTime = 1;
        perk.duration = duration;
        perk.colliderShape = PerkColliderShape::Cylinder;
        perk.colliderSize = 4;
        auto& behaviour = Statics<Content>().Make<PerkBehaviourSO>(caster);
        behaviour.perk = &perk;
        behaviour.caster = &Find<PerkCasterAsset>(caster);
        return perk;
    }
    /// Places an enemy so many metres before the hero, who has walked on since the last fight.
    EnemyController& Ahead(Vector3 at, double health = 1000, const char* kind = "Undead") { return Place(kind, hero->GetObject().GetPosition() + at, health); }
    void Fire(PerkSO& perk) { perk.ChangeState(PerkState::Active); battle->TryExecute(&perk); }
};
