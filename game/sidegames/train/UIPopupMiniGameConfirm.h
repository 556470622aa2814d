// The question before a side game begins: a description, the best score so far, yes or no. To ask it, raise
// TheSidegames().openMiniGameConfirm.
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
