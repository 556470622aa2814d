// A city in the diaries' list of places: green while its gift waits, blue once that was taken, grey and without a name until an
// expedition has been there.
#pragma once
#include "engine/text/Texts.h"

class KV_SkeletalButton;
class KV_SoundSet;
class Picture;
enum class ExpeditionPlace;

class UIDiariesLocation : public Component {
public:
    Needed<KV_SkeletalButton> button;
    Needed<SceneObject> alert;
    Needed<Picture> sign;
    std::string signGift{"present"}, signVisited{"check-mark"}, signUnknown{"uncertainty"};
    LocalizedString giftTaken = "diary.GiftTaken"_text, neverThere = "diary.NeverThere"_text;
    Ref<KV_SoundSet> SFX_Claim;

    void Setup(ExpeditionPlace);

    FIELDS(UIDiariesLocation, Component, button, alert, sign, signGift, signVisited, signUnknown, giftTaken, neverThere, SFX_Claim)

protected:
    void OnCreate() override;
    void OnEnable() override { if (initialized) UpdateVisual(); }

private:
    void UpdateVisual();
    void CollectReward();

    ExpeditionPlace place{};
    bool initialized = false;
};
