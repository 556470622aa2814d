// Publishes the page buttons that are shown, in their order.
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
