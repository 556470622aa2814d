// A small loading sign for short waits during play. Anybody may show and hide it through its two events. A wait that gets long has
// a way out: the player goes on, and hears of the end.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class KV_Sequence;

class UIGenericlLoading : public Component {
public:
    Needed<KV_Sequence> showAnimation, hideAnimation;
    Ref<SceneObject> wayOut;
    float secondsUntilWayOut = 6;

    void Show();
    void Hide();

    FIELDS(UIGenericlLoading, Component, showAnimation, hideAnimation, wayOut, secondsUntilWayOut)
    OPERATIONS(UIGenericlLoading, Show, Hide)

protected:
    void OnFirstFrame() override;
    void OnDisable() override;

private:
    Routine PlayHide();
    void StopHiding();
    void EndLoading();

    Routines::Id hideRoutine = 0;
    Tween patience;
};
