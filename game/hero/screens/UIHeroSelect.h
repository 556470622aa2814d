// A hero's card on UIHero: his face, his tier, and whether the player has him.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class Button;
class HeroData;
class KV_UIAlert;
class Label;
class Picture;
enum class HeroRank;

class UIHeroSelect : public Component {
public:
    Needed<Button> buttonHero;
    Needed<Picture> heroImage;
    Needed<Label> tier;
    Needed<SceneObject> selected, lockedImage, equipped;
    Ref<KV_UIAlert> uIAlert;

    void Setup(const HeroData&, std::function<void()> onClick);
    static std::string GetRankText(HeroRank);
    static std::string GetRankColour(HeroRank);
    void SetLocked(bool);
    void SetSelected(bool);
    void SetEquipped(bool);

    FIELDS(UIHeroSelect, Component, buttonHero, heroImage, tier, selected, lockedImage, equipped, uIAlert)
};
