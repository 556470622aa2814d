// The window for a new level of the camp: what the level adds, and all rewards that were not collected yet. The player receives them
// whichever way it is closed.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "game/camp/screens/UICampWindow.h"

class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class UICampReward;

class UICampLevelUp : public UICampWindow {
public:
    UICampLevelUp() { vibrationOpenFeedback = HapticType::LightImpact; }

    Needed<Template> templateReward;  // a UICampReward
    Needed<SceneObject> rewards;
    Needed<Label> levelText, percentBonusText;
    TextWith<1> bonusLocalized = "camp.LevelYield"_text;
    Needed<KV_SkeletalButton> collectButton;
    Usual<KV_SoundSet> soundOnOpenAny{"SFX_LevelUp"};

    FIELDS(UICampLevelUp, UICampWindow, templateReward, rewards, levelText, percentBonusText, bonusLocalized, collectButton, soundOnOpenAny)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void Show();
    void OpenIfAny();
    void CreateRewards();

    std::vector<Ref<UICampReward>> warmed;
};
