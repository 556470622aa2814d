// A challenge's card: how hard it shall be, what that pays, and the way in with its price; or when it opens.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include <functional>

class Button;
class ChallengeConfiguration;
class KV_UIAlert;
class Label;

class UIChallenge : public Component {
public:
    Needed<Label> difficultyNumberText, rewardText, priceText, lockedText;
    Needed<SceneObject> content, lockState;  // while it is open, and before
    Needed<Button> prevButton, nextButton, enterButton, lockedChallengeButton;
    Needed<KV_UIAlert> uIAlert, uIAlertEnter;
    LocalizedString comeBackTommorow;

    using OnEnter = std::function<void(UIChallenge&)>;
    void Setup(const Ref<ChallengeConfiguration>&, OnEnter);
    void UpdateVisual();
    const Ref<ChallengeConfiguration>& Challenge() const { return challenge; }

    FIELDS(UIChallenge, Component, difficultyNumberText, rewardText, priceText, lockedText, content, lockState, prevButton, nextButton,
           enterButton, lockedChallengeButton, uIAlert, uIAlertEnter, comeBackTommorow)

private:
    void ChangeDifficulty(int delta);
    void ShowDifficulty();
    void ShowPrice();
    void Enter();

    Ref<ChallengeConfiguration> challenge;
    OnEnter onEnter;
};
