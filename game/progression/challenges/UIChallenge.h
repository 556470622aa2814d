// A challenge's card on the challenges' page: the player chooses the difficulty, sees what it pays, and enters for the price on
// the button. A locked challenge shows when it opens.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include <functional>

class BundleStoreData;
class Button;
class ChallengeConfiguration;
class KV_UIAlert;
class Label;
class Picture;

class UIChallenge : public Component {
public:
    Needed<Label> difficultyNumberText, rewardText, priceText, lockedText;
    Needed<SceneObject> content, lockState;  // shown while the challenge is open, and while it is locked
    Needed<Picture> picture;                  // grey while the challenge is locked, as is the sky behind it
    Needed<SceneObject> greySky;
    Needed<Button> prevButton, nextButton, enterButton, lockedChallengeButton;
    Needed<KV_UIAlert> uIAlert, uIAlertEnter;  // red dots: a new difficulty that wasn't chosen yet; unused keys
    LocalizedString comeBackTommorow;
    Needed<SceneObject> newKeys;              // shown while some of the day's keys are used
    Needed<Label> newKeysText;                // the time until they come back
    Needed<Button> buttonGetKeys;             // leads to the store when no key is left
    Usual<BundleStoreData> challengeBundle{"KeysBundle"};

    using OnEnter = std::function<void(UIChallenge&)>;
    void Setup(const Ref<ChallengeConfiguration>&, OnEnter);
    void UpdateVisual();
    const Ref<ChallengeConfiguration>& Challenge() const { return challenge; }

    FIELDS(UIChallenge, Component, difficultyNumberText, rewardText, priceText, lockedText, content, lockState, picture, greySky, prevButton, nextButton,
           enterButton, lockedChallengeButton, uIAlert, uIAlertEnter, comeBackTommorow, newKeys, newKeysText, buttonGetKeys, challengeBundle)

protected:
    void OnFrame() override;

private:
    void Show(bool isLocked);
    void ChangeDifficulty(int delta);
    void ShowDifficulty();
    void ShowPrice();
    void ShowGetKeys(bool);
    void ShowNewKeys();
    void Enter();

    Tween delayToShowGetKeys;
    Ref<ChallengeConfiguration> challenge;
    OnEnter onEnter;
};
