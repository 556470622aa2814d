// A small loading sign for short waits during play, shown and hidden by TheInterface().showLoading and hideLoading. After some
// seconds it offers the player a button to continue without waiting; the result is announced later.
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
