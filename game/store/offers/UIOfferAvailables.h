// The window that lists all current discounts. When one begins, the window asks LevelBreak for its turn to open by itself.
#pragma once
#include "engine/text/Texts.h"
#include "game/ui/windows/UIGenericWindow.h"

class Label;
class ScrollView;
class TimedOffer;

class UIOfferAvailables : public UIGenericWindow {
public:
    Needed<ScrollView> scrollRect;
    Needed<Label> titleText;
    Needed<SceneObject> cardPlace;
    LocalizedString offerAvailableLocalized, offersAvailableLocalized;  // for one and for several

    FIELDS(UIOfferAvailables, UIGenericWindow, scrollRect, titleText, cardPlace, offerAvailableLocalized, offersAvailableLocalized)

protected:
    void OnStart() override;
    void OnOpen() override;

private:
    void OnStartOffer(const Ref<TimedOffer>&);
    void OpenIfAny();
    void OnEndedOffer(const Ref<TimedOffer>&);
    void Config();
    void UpdateTitleText();
    std::vector<std::pair<Ref<TimedOffer>, Ref<SceneObject>>> bundles;  // each listed offer and its card
};
