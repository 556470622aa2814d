// The window with the offer of the day.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class BundleStoreData;

class UIOfferOfTheDay : public UIGenericWindow {
public:
    Needed<SceneObject> cardPlace;
    FIELDS(UIOfferOfTheDay, UIGenericWindow, cardPlace)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void Config();
    Ref<BundleStoreData> shown;
};
