// A part of the store's page: its head, and below that whatever it sells. The head may show a wallet, and how long today's
// cards stay.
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
    LocalizedString LOC_NextStart;  // when their time is up: others come with the next start of the game

    void Setup(const SubSectionData&);

    FIELDS(UIBannerStore, Component, titleText, descriptionText, timeText, head, time, bannerImage, counter, counterImage, LOC_NextStart)

protected:
    void OnEnable() override { refresh.MakeDue(); }
    void OnFrame() override;

private:
    Interval refresh{1};
};
