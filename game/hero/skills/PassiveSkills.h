#include "game/hero/HeroData.h"
// Feeds the values of all passive skills: from the equipped hero's tree what is his own, and from the trees of all unlocked
// heroes what counts for everybody.
#pragma once

class PassiveSkillValues;
struct ActivePassiveSkill;
struct HeroTreeData;

class PassiveSkills : public ConfigAsset {
public:
    static Ref<PassiveSkillValues> Find(SkillType);  // the asset of the skill's name
    void SetHeroes(std::vector<Ref<HeroData>> heroes) { allHeroes = std::move(heroes); }
    void Initialize();  // once all trees are made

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
