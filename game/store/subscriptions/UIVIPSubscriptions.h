// The window with the three subscriptions side by side: their benefits and prices. One is selected, and a button buys it.
#pragma once
#include "engine/text/Texts.h"
#include "game/store/types.h"
#include "game/ui/windows/UIGenericWindow.h"

class KV_SkeletalIAPButton;
class Label;
class Picture;
class Template;
class VIPReward;

class UIVIPSubscriptions : public UIGenericWindow {
public:
    std::vector<Ref<Button>> tierButtons;    // silver, gold, diamond
    std::vector<Ref<Label>> prices;
    std::vector<Ref<SceneObject>> selected;  // marks the selected tier
    Needed<KV_SkeletalIAPButton> subscribe;
    Needed<Picture> picture;
    Needed<Template> stage;                  // the scene in the picture
    LocalizedString LOC_Subscribe, LOC_Subscribed;
    Usual<VIPReward> silverDaily, goldDaily;  // goldDaily also applies to the tier above
    Needed<Label> daily;            // what the selected tier brings each day
    TextWith<1> LOC_Daily;
    Needed<Label> terms;
    TextWith<1> LOC_Renews;         // {0}: for how many days the selected tier runs
    LocalizedString LOC_TakesOver;  // instead, if a lower tier is running
    TextWith<1> LOC_Ends;           // instead, if the player has the selected tier: {0} is the time left

    void Select(VIPSubscriptionType, bool force = false);

    FIELDS(UIVIPSubscriptions, UIGenericWindow, tierButtons, prices, selected, subscribe, picture, stage, LOC_Subscribe,
           LOC_Subscribed, silverDaily, goldDaily, daily, LOC_Daily, terms, LOC_Renews, LOC_TakesOver, LOC_Ends)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void ConfigureVisual();
    void ShowDaily();
    void ShowTerms();
    std::string GetPackNames() const;

    VIPSubscriptionType selectedSubscription = VIPSubscriptionType::None;
    double openedAt = 0;
};
