// One part of a store page: a heading, and below it everything that the part sells. The heading can show the player's amount of a
// currency, and how long today's cards stay.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"

class KV_WalletPanel;
class Label;
class Picture;
class SubSectionData;

class UIBannerStore : public Component {
public:
    Needed<Label> titleText, descriptionText, timeText;
    Needed<SceneObject> head, time;
    Needed<KV_WalletPanel> counter;
    Needed<Picture> bannerImage, counterImage;
    LocalizedString LOC_NextStart;  // shown when the period is over: new cards come with the next start of the game

    void Setup(const SubSectionData&);

    FIELDS(UIBannerStore, Component, titleText, descriptionText, timeText, head, time, bannerImage, counter, counterImage, LOC_NextStart)

protected:
    void OnEnable() override { refresh.MakeDue(); }
    void OnFrame() override;

private:
    Interval refresh{1};
};
