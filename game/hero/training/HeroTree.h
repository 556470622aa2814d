// What a hero can learn: a tree of nodes, each with a passive skill that grows each time it is trained. HeroTreesManager builds its Data when
// the game starts. The nodes are in content/hero/training/trees.json; the first one is the start.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/hero/training/HeroTreeData.h"

class HeroTree : public ConfigAsset {
public:
    std::vector<HeroTreeNode> nodes;
    Ref<KV_SaveGroup> heroesTreeSave;    // where his training is saved
    std::shared_ptr<HeroTreeData> Data;  // made when the game starts

    /// `listen` is called before anything saved is read, so that it can register at Data.
    void Initialize(const std::function<void()>& listen = {});
    std::string GetSkillName(const std::string& id) const { return GetNode(id).PassiveSkill.Name.Get(); }
    /// The skill's text, with its values at the trained level, or at the first. `withNext` adds those of the next level: "8 → 16%".
    std::string GetSkillDescription(const std::string& id, bool withNext = false) const;
    void FindMistakes(Mistakes&) const;

    FIELDS(HeroTree, ConfigAsset, nodes, heroesTreeSave)

private:
    const HeroTreeNode& GetNode(const std::string& id) const { return Data->Infos.Find(id)->NodeTree; }
};
