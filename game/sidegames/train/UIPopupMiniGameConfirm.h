// Asks before a side game begins: what it is, the best score so far, yes or no. Whoever has such a game raises "@OpenMiniGameConfirm".
#pragma once
#include "game/ui/popups/UIPopupConfirm.h"

struct PopupMiniGameConfirmData {
    PopupConfirmData Question;
    std::string Description2, Highscore;
    FIELDS(PopupMiniGameConfirmData, NoBase, Question, Description2, Highscore)
};
using PopupMiniGameConfirmEvent = SharedEvent<PopupMiniGameConfirmData>;

class UIPopupMiniGameConfirm : public QuestionWindow {
public:
    Needed<Label> description2Text, highscore;

    FIELDS(UIPopupMiniGameConfirm, QuestionWindow, description2Text, highscore)

protected:
    void OnStart() override;

private:
    void Show(const PopupMiniGameConfirmData&);
};
