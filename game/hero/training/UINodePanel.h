// The panel below a hero's tree: what the selected node teaches, with buttons to train it, to shorten the training and to end it at once.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/hero/training/UINodeTree.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

class Group;
struct HeroNodeTraining;
class KV_SoundSet;
class TreeTrainingTimeReduction;
class UICouponOrVideo;

class UINodePanel : public Component {
public:
    Usual<TreeTrainingTimeReduction> timeReduction{"TrainingPrices"};
    Usual<HeroAssets> heroAssets{"SkillIcons"};
    NodeLooks looks;
    Needed<Element> panel;  // the disc of the icon
    Needed<Picture> icon, timeBar;
    Needed<Label> nameText, descriptionText, trainedAmountText, durationText, removeLabel;
    Needed<SceneObject> completed, duration;
    Needed<KV_SkeletalButton> trainButton, removeCompleteButton;
    Needed<UICouponOrVideo> removeRVButton;
    Needed<Group> buttons;  // all three
    TextWith<1> LOC_Duration;
    LocalizedString LOC_TrainFirst, freeLocalize;
    TextWith<3> LOC_RemoveMinutes;
    Ref<KV_SoundSet> SFX_RemoveMinutes, SFX_CompleteInstantly;
    Usual<SharedVoidEvent> freeCompleteTraining;   // lets the player end the present training for nothing

    void Select(const Ref<HeroTree>&, const std::string& id);
    void UpdateData();
    const std::string& ID() const { return nodeID; }
    void UpdateTime();

    FIELDS(UINodePanel, Component, timeReduction, heroAssets, looks, panel, icon, timeBar, nameText, descriptionText, trainedAmountText, durationText,
           removeLabel, completed, duration, trainButton, removeCompleteButton, removeRVButton, buttons, LOC_Duration, LOC_TrainFirst,
           LOC_RemoveMinutes, freeLocalize, SFX_RemoveMinutes, SFX_CompleteInstantly, freeCompleteTraining)

protected:
    void OnFirstFrame() override;

private:
    void UpdateButtons();
    void Rest();
    void Train();
    void Complete();
    std::shared_ptr<HeroNodeTraining> GetTraining() const;  // null while the node isn't in training

    Ref<HeroTree> tree;
    std::string nodeID;
    bool wasTraining = false;
    Tween resting;
};
