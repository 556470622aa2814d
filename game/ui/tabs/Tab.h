// The base of a section's screen. It lives in the section's own scene and opens and closes with its TabData.
#pragma once
#include "engine/object/Component.h"
#include "game/core/state/KV_GameState.h"

class KV_Sequence;
class TabData;

class Tab : public Component {
public:
    Needed<TabData> tabData;
    Ref<KV_Sequence> showAnimation, hideAnimation;
    Ref<SharedBool> windowOpened;

    bool IsOpen() const { return isOpen; }

    FIELDS(Tab, Component, tabData, showAnimation, hideAnimation, windowOpened)

protected:
    virtual void TabAwake() {}      // at its creation
    virtual void OnTabStart() {}    // once, before it first opens
    virtual void OnTabDestroy() {}
    virtual void OnOpen() {}
    virtual void OnClose() {}

    void OnCreate() override;
    void OnFirstFrame() override;
    void OnDestroy() override { OnTabDestroy(); }

private:
    void Open();
    void Close();
    Routine Arrive();
    Routines::Id arriving = 0;
    bool isOpen = false, hasStarted = false;
};
