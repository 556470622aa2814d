// Stands in the camp's scene and tells that it has arrived.
#pragma once
#include "engine/shared/SharedEvent.h"

class OnCampSectionEntry : public Component {
public:
    Usual<SharedVoidEvent> onEntryCampSection;
    FIELDS(OnCampSectionEntry, Component, onEntryCampSection)

protected:
    void OnFirstFrame() override;
};
