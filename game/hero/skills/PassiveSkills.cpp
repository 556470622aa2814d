#include "game/hero/skills/PassiveSkills.h"
#include "engine/data/Content.h"
#include "engine/shared/Hear.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/training/HeroTree.h"

REGISTER(PassiveSkills);

Ref<PassiveSkillValues> PassiveSkills::Find(SkillType type) { return Statics<Content>().Find<PassiveSkillValues>(EnumName(type)); }

static auto TreeOf(const Ref<HeroData>& hero) { return hero && hero->TrainingTree ? hero->TrainingTree->Data : nullptr; }

/// Listens for nodes that open and for nodes that finish a level: both change the values of a skill.
template <class Does>
void PassiveSkills::Listen(HeroTreeData& tree, Does does) {
    for (auto* event : {&tree.OnActivePassiveSkill, &tree.OnTrainingPassiveSkill}) Hear(*event, true, this, does);
}

void PassiveSkills::Initialize() {
    Hear(TheHero().equippedHero->onChange, true, this, &PassiveSkills::OnChangeHero);
    OnChangeHero(TheHero().equippedHero->GetValue());
    LoadGlobalPassiveSkills();
}

void PassiveSkills::OnChangeHero(const Ref<HeroData>& hero) {
    if (heroTree)
        for (auto* event : {&heroTree->OnActivePassiveSkill, &heroTree->OnTrainingPassiveSkill})
            event->Unregister(this, &PassiveSkills::OnOwn);
    heroTree = TreeOf(hero);
    for (auto& values : Statics<Content>().All<PassiveSkillValues>()) values->Disable();
    if (!heroTree) return;
    Listen(*heroTree, &PassiveSkills::OnOwn);
    for (auto& skill : heroTree->ActiveSkills) OnOwn(skill);
}

void PassiveSkills::LoadGlobalPassiveSkills() {
    for (auto& hero : allHeroes) {
        auto tree = TreeOf(hero);
        if (!tree) continue;
        Listen(*tree, &PassiveSkills::OnGlobal);
        if (hero->Locked()) continue;
        for (auto& skill : tree->ActiveSkills) OnGlobal(skill);
    }
}

void PassiveSkills::OnOwn(const ActivePassiveSkill& skill) { if (!skill.Skill.IsGlobal) Update(skill); }
void PassiveSkills::OnGlobal(const ActivePassiveSkill& skill) { if (skill.Skill.IsGlobal) Update(skill); }
void PassiveSkills::Update(const ActivePassiveSkill& skill) {
    if (auto values = Find(skill.Skill.Type)) values->UpdateValues(skill);
}
