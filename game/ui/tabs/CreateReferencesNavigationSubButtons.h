// Publishes the buttons of the SubtabGroup that are shown, in their order, so that tutorials can point at a page.
#pragma once
#include "engine/object/Component.h"

class SubtabGroup;
class TutorialReference;

class CreateReferencesNavigationSubButtons : public Component {
public:
    Needed<SubtabGroup> subtabGroup;
    Usual<TutorialReference> pageButtons;  // a list
    FIELDS(CreateReferencesNavigationSubButtons, Component, subtabGroup, pageButtons)
protected:
    void OnFirstFrame() override;
};
