// The challenges' page, with a card for each challenge. Before the player enters one, he is asked to confirm.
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
