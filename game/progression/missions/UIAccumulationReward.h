// A step of the reward ladder above the list of missions. A tap takes its reward once enough missions were claimed.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/ui/look/Words.h"

class Button;
class Element;
class KV_MissionsManagerSO;
class Label;
class Picture;

class UIAccumulationReward : public Component {
public:
    HapticType vibrationFeedback = HapticType::MediumImpact;
    Needed<Element> panel;  // shows the counter
    SurfaceWord panelInProgress, panelCompleted, panelNext;  // surfaces of the theme
    Needed<Picture> icon;
    Needed<Label> accumulationText, amountText;
    Needed<Button> button;
    Needed<SceneObject> alert, check;

    void Setup(const Ref<KV_MissionsManagerSO>&, int counter);
    void Claim();

    FIELDS(UIAccumulationReward, Component, vibrationFeedback, panel, panelInProgress, panelCompleted, panelNext, icon, accumulationText,
           amountText, button, alert, check)

private:
    void UpdateVisual();
    bool IsPaid() const;  // whether it costs a coupon or a video
    Ref<KV_MissionsManagerSO> missionsManager;
    int accumulation = 0;  // the step's counter
};
