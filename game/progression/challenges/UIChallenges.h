// The page of the challenges: a card for each. Whoever wants to enter one is asked first.
#pragma once
#include "game/ui/InterfaceBoard.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include "game/ui/tabs/Tab.h"

class ChallengesConfiguration;
class ScrollView;
class UIChallenge;

class UIChallenges : public Tab {
public:
    Usual<ChallengesConfiguration> configuration{"Challenges"};
    Needed<ScrollView> scrollRect;
    Needed<SceneObject> contentChallenges;
    LocalizedString notNow;

    FIELDS(UIChallenges, Tab, configuration, scrollRect, contentChallenges, notNow)

protected:
    void OnTabStart() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void OpenPopupConfirm(UIChallenge&);
    std::vector<Ref<UIChallenge>> uiChallenges;
};
