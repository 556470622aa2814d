// More actions for the beginning and the end of tutorial steps.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/tutorial/data/TutorialAction.h"

class TutorialReference;
class TutorialSet;
class TutorialStep;

/// Opens a page of a section, as a tap on its button does.
class ActionForceClickTab : public TutorialAction {
public:
    Usual<TutorialReference> pageButtons;
    int index = 0;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionForceClickTab, TutorialAction, pageButtons, index)
};

/// Continues the tutorial with the step "Setp" once the current one has ended.
class ActionBackTutorialStep : public TutorialAction {
public:
    Needed<TutorialSet> Tutorial;
    Needed<TutorialStep> Setp;
    Needed<SharedIntEvent> SetSetpIndex;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionBackTutorialStep, TutorialAction, Tutorial, Setp, SetSetpIndex)
};

class ActionSetActiveObject : public TutorialAction {
public:
    std::vector<Ref<TutorialReference>> References;
    bool SetActive = false;
    void DoAction(int, const std::string&) override;
    FIELDS(ActionSetActiveObject, TutorialAction, References, SetActive)
};
