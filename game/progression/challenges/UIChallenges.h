// The page of the challenges: a card for each. Whoever wants to enter one is asked first.
#pragma once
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
    Usual<PopupConfirmDataEvent> requestOpenPopupConfirm{"OpenConfirm"};
    Usual<SharedVoidEvent> requestClosePopupConfirm{"CloseConfirm"};
    LocalizedString notNow;

    FIELDS(UIChallenges, Tab, configuration, scrollRect, contentChallenges, requestOpenPopupConfirm, requestClosePopupConfirm, notNow)

protected:
    void OnTabStart() override;
    void OnOpen() override;
    void OnClose() override { requestClosePopupConfirm->Raise(); }

private:
    void OpenPopupConfirm(UIChallenge&);
    std::vector<Ref<UIChallenge>> uiChallenges;
};
