// The button that gathers what all buildings have produced. Its red dot says that there is something to gather.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "game/camp/CampShared.h"

class KV_SkeletalButton;
class KV_SoundSet;

class UIGatherAll : public Component {
public:
    Needed<KV_SkeletalButton> gatherAll;
    Needed<SceneObject> alert;
    Usual<KV_SoundSet> gatherAllSfx{"SFX_Gather"};
    Usual<GatherScreenDataEvent> openGatherScreen;
    LocalizedString nothingLocalized = "camp.NothingToGather"_text;

    void OnClickGatherAll();

    FIELDS(UIGatherAll, Component, gatherAll, alert, gatherAllSfx, openGatherScreen, nothingLocalized)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void CheckButton();
    Interval cont{5};
};
