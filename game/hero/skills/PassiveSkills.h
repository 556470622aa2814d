// Keeps the PassiveSkillValues of all skills up to date: adds up what the hero who plays has learnt, and what all unlocked heroes have learnt
// in global nodes, which count for every hero.
#pragma once
#include "game/hero/HeroData.h"

class PassiveSkillValues;
struct ActivePassiveSkill;
struct HeroTreeData;

class PassiveSkills : public ConfigAsset {
public:
    static Ref<PassiveSkillValues> Find(SkillType);  // the asset of the skill's name
    void SetHeroes(std::vector<Ref<HeroData>> heroes) { allHeroes = std::move(heroes); }
    void Initialize();  // call it once all trees are made

    FIELDS(PassiveSkills, ConfigAsset)

private:
    void OnChangeHero(const Ref<HeroData>&);
    void LoadGlobalPassiveSkills();
    void OnOwn(const ActivePassiveSkill&);
    void OnGlobal(const ActivePassiveSkill&);
    void Update(const ActivePassiveSkill&);
    template <class Does> void Listen(HeroTreeData&, Does);

    std::shared_ptr<HeroTreeData> heroTree;
    std::vector<Ref<HeroData>> allHeroes;
};
