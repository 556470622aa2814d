// The panel over the battle that shows the current quest. Once the quest is done, the panel glows and a tap collects the reward;
// before that, a tap asks QuestButtonHelper to show where to go.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/Tween.h"
#include "engine/ui/look/Words.h"
#include "game/progression/types.h"

class Button;
class Element;
class KV_SoundSet;
class KV_UtilityAnimations;
class Label;
class Picture;

class UIQuests : public Component {
public:
    HapticType vibrationSelect = HapticType::Selection;
    Needed<Label> questNumber, description, progress, currencyReward;
    Ref<Picture> progressBar;
    Needed<Button> button;
    Ref<KV_UtilityAnimations> buttonAnimation;
    Needed<SceneObject> completed;                   // shown while the reward can be collected
    Needed<Element> panel;
    SurfaceWord normalSprite, completedSprite;       // the panel's surfaces
    InkWord normalInk = "body", completedInk = "body";  // of the description
    Usual<SharedBool> canCollectQuest;
    Usual<SharedFloat> delayToCollectQuest;  // seconds
    Ref<KV_SoundSet> onCompleted, onCollect;

    void CollectReward();
    void StartPulseUI();
    bool CanCollect() const { return canCollect; }

    FIELDS(UIQuests, Component, vibrationSelect, questNumber, description, progress, currencyReward, progressBar, button, buttonAnimation, completed,
           panel, normalSprite, completedSprite, normalInk, completedInk, canCollectQuest, delayToCollectQuest, onCompleted, onCollect)
    OPERATIONS(UIQuests, CollectReward, StartPulseUI)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void Show(const UpdateQuestProgress&);
    void ShowNow();
    void Pulse();
    void StopPulse();

    bool canCollect = false, pulsing = false, inDelayToCollect = false;
    float contDelay = 0;
    Tween pulseAnimation, pulseDelay;
};
