// A few offers that take turns in one place: that of the day, "no ads", and the starter bundle. Arrows and dots lead through them.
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
    float timeToChange = 6;  // true seconds
    Usual<BundleStoreData> noAdsBundle, starterBundle;
    std::vector<Ref<IAPItemData>> eliteNoAds;  // whoever owns one sees no ads
    Needed<Button> leftButton, rightButton;
    Needed<SceneObject> shown, contentBundles, contentDots;
    Needed<Template> dotReference;             // with a Toggle
    Needed<Label> titleText;
    Ref<SceneObject> allOffers;                // leads to everything that costs less, while there is any
    LocalizedString offerOfTheDayLocalized, removeAdsLocalized, mostPopularLocalized;

    void OnClickNext() { Show(currentIndex + 1, 1); }
    void OnClickPrevious() { Show(currentIndex - 1, -1); }  // the arrows rest at either end
    std::string PackName() const override;

    FIELDS(UIFeaturedOffers, Component, timeToChange, noAdsBundle, starterBundle, eliteNoAds, leftButton, rightButton, shown,
           contentBundles, contentDots, dotReference, titleText, allOffers, offerOfTheDayLocalized, removeAdsLocalized,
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
    struct Choice {  // what there is to show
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
