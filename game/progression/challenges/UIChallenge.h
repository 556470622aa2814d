// A challenge's card: how hard it shall be, what that pays, and the way in with its price; or when it opens.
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
    Needed<SceneObject> content, lockState;  // while it is open, and before
    Needed<Picture> picture;                  // grey as long as it is locked, with the sky behind it
    Needed<SceneObject> greySky;
    Needed<Button> prevButton, nextButton, enterButton, lockedChallengeButton;
    Needed<KV_UIAlert> uIAlert, uIAlertEnter;  // a difficulty that has opened, until it was chosen; a key
    LocalizedString comeBackTommorow;
    Needed<SceneObject> newKeys;              // as long as some of today's are used
    Needed<Label> newKeysText;                // how long until they are back
    Needed<Button> buttonGetKeys;             // leads to the store, once there are none left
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
