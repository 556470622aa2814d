// The player's progress to the next rank of recruiting, and the reward that waits for him. UIAlliesDPS beside it shows how strong his
// formation is.
#pragma once
#include "engine/text/Texts.h"

class AlliesManager;
class KV_SkeletalButton;
class Label;
class Picture;

class UIAllyGachaProgress : public Component {
public:
    Needed<Label> rankText, currentAccumulation;
    Needed<Picture> progressBar;
    Needed<KV_SkeletalButton> accumulationReward;  // claims the first waiting reward; hidden while there is none
    Needed<Label> nextReward;                       // shown in its place: the next reward
    TextWith<1> LOC_Rank = "supply.RankNumber"_text;

    void UpdateVisualBar();
    void UpdateRewardState();
    void CollectReward();

    FIELDS(UIAllyGachaProgress, Component, rankText, currentAccumulation, progressBar, accumulationReward, nextReward, LOC_Rank)

protected:
    void OnFirstFrame() override;
};

class UIAlliesDPS : public Component {
public:
    Needed<Label> dpsText;
    Ref<SceneObject> icon;
    TextWith<1> dpsTextLocalized = "ally.Dps"_text;
    LocalizedString LOC_First = "ally.WantToJoin"_text, LOC_Empty = "ally.OnTheBench"_text;  // while the formation is empty

    void UpdateAlliesDPS();

    FIELDS(UIAlliesDPS, Component, dpsText, icon, dpsTextLocalized, LOC_First, LOC_Empty)

protected:
    void OnFirstFrame() override;
};
