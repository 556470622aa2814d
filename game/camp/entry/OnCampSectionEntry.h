// Part of the camp's scene: raises onEntryCampSection once that scene has been loaded.
#pragma once
#include "engine/shared/SharedEvent.h"

class OnCampSectionEntry : public Component {
public:
    Usual<SharedVoidEvent> onEntryCampSection;
    FIELDS(OnCampSectionEntry, Component, onEntryCampSection)

protected:
    void OnFirstFrame() override;
};
