// What a hero can learn: a tree of nodes, each with a passive skill that grows as often as it is trained. HeroTreesManager
// builds its Data when the game starts; training.json has the nodes, the first of which is the start.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/hero/training/HeroTreeData.h"

class HeroTree : public ConfigAsset {
public:
    std::vector<HeroTreeNode> nodes;
    Ref<KV_SaveGroup> heroesTreeSave;    // the hero's own
    std::shared_ptr<HeroTreeData> Data;  // made when the game starts

    /// "listen" may register at Data before anything that was saved is read.
    void Initialize(const std::function<void()>& listen = {});
    std::string GetSkillName(const std::string& id) const { return GetNode(id).PassiveSkill.Name.Get(); }
    /// The text has the values of its level; of the first, if it has none. Whoever is to pay for the next one sees what it brings: "8 →
    /// 16%".
    std::string GetSkillDescription(const std::string& id, bool withNext = false) const;
    void FindMistakes(Mistakes&) const;

    FIELDS(HeroTree, ConfigAsset, nodes, heroesTreeSave)

private:
    const HeroTreeNode& GetNode(const std::string& id) const { return Data->Infos.Find(id)->NodeTree; }
};
