// The window that shows what was gathered, from all buildings or by an expedition. The player owns it already. While this window is
// open, the one for a new camp level waits.
#pragma once
#include "engine/data/Template.h"
#include "engine/time/Tween.h"
#include "game/camp/CampShared.h"
#include "game/camp/screens/UICampWindow.h"

class KV_SkeletalButton;
class Label;
class UICampReward;

class UIGatherScreen : public UICampWindow {
public:
    Needed<KV_SkeletalButton> collectButton;
    Needed<Label> expText;
    Needed<Template> templateReward;  // a UICampReward
    Needed<SceneObject> rewards;
    Usual<GatherScreenDataEvent> openGatherScreen;

    void Show(const GatherScreenData&);

    FIELDS(UIGatherScreen, UICampWindow, collectButton, expText, templateReward, rewards, openGatherScreen)

protected:
    void OnFirstFrame() override;

private:
    void ShowExp(float exp);

    std::vector<Ref<UICampReward>> warmedRewards;
    Tween counting;
};
