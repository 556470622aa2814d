// The window with the offer of the day.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class BundleCards;
class BundleStoreData;
class OfferOfTheDay;

class UIOfferOfTheDay : public UIGenericWindow {
public:
    Usual<OfferOfTheDay> offerOfTheDay{"OfferOfTheDay"};
    Usual<BundleCards> cards{"BundleCards"};
    Needed<SceneObject> cardPlace;
    FIELDS(UIOfferOfTheDay, UIGenericWindow, offerOfTheDay, cards, cardPlace)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void Config();
    Ref<BundleStoreData> shown;
};
