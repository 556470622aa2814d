// The panel about a building that isn't built yet: what it is for, what it would produce, and what it costs.
#pragma once
#include "game/camp/screens/buildings/UIStructurePanel.h"

class KV_SkeletalButton;

class UIBuildStructure : public UIStructurePanel {
public:
    Needed<Label> producesText, timeText;
    Needed<KV_SkeletalButton> buildButton;
    Usual<SharedVoidEvent> onStartBuild;

    void Build();

    FIELDS(UIBuildStructure, UIStructurePanel, producesText, timeText, buildButton, onStartBuild)

protected:
    void OnFirstFrame() override;
    void Fill() override;
};
