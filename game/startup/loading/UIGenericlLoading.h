// A small loading sign for short waits during play. Anybody may show and hide it through its two events.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/object/Component.h"

class KV_Sequence;

class UIGenericlLoading : public Component {
public:
    Needed<KV_Sequence> showAnimation, hideAnimation;
    Needed<SharedVoidEvent> showLoading, hideLoading;

    void Show();
    void Hide();

    FIELDS(UIGenericlLoading, Component, showAnimation, hideAnimation, showLoading, hideLoading)
    OPERATIONS(UIGenericlLoading, Show, Hide)

protected:
    void OnFirstFrame() override;
    void OnDisable() override;

private:
    Routine PlayHide();
    void StopHiding();
    void EndLoading();

    Routines::Id hideRoutine = 0;
};
