// A place where a few offers take turns: the offer of the day, "no ads" and the starter bundle. Arrows and dots lead through them.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/store/window/IHasPackName.h"

class BundleStoreData;
class Button;
class IAPItemData;
class Label;
class Toggle;

class UIFeaturedOffers : public Component, public IHasPackName {
public:
    float timeToChange = 6;  // real seconds
    Usual<BundleStoreData> noAdsBundle, starterBundle;
    std::vector<Ref<IAPItemData>> eliteNoAds;  // "no ads" isn't offered if one of these is owned
    Needed<Button> leftButton, rightButton;
    Needed<SceneObject> shown, contentBundles, contentDots;
    Needed<Template> dotReference;             // with a Toggle
    Needed<Template> dayFrame;                 // lies over the offer of the day
    Needed<Label> titleText;
    Ref<SceneObject> allOffers;                // opens the list of all discounts; hidden while there are none
    LocalizedString offerOfTheDayLocalized, removeAdsLocalized, mostPopularLocalized;

    void OnClickNext() { Show(currentIndex + 1, 1); }
    void OnClickPrevious() { Show(currentIndex - 1, -1); }  // at either end, the arrow is disabled
    std::string PackName() const override;

    FIELDS(UIFeaturedOffers, Component, timeToChange, noAdsBundle, starterBundle, eliteNoAds, leftButton, rightButton, shown,
           contentBundles, contentDots, dotReference, dayFrame, titleText, allOffers, offerOfTheDayLocalized, removeAdsLocalized,
           mostPopularLocalized)

protected:
    void OnFirstFrame() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    struct FeatureItem {
        Ref<SceneObject> card;
        LocalizedString title;
    };
    struct Choice {  // which offers to show
        Ref<BundleStoreData> ofTheDay;
        bool noAds = false, starter = false;
        bool operator==(const Choice&) const = default;
    };
    Choice Choose() const;
    void Configure();
    void ConfigureDots();
    void Show(int index, int from);

    std::vector<FeatureItem> items;
    std::vector<Ref<Toggle>> dots;
    std::optional<Choice> current;
    float shownFor = 0;  // seconds
    int currentIndex = 0;
};
