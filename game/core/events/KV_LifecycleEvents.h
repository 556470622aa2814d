// Makes calls that designers list for the moments of an object's life: created, enabled, started, disabled, destroyed. Each list
// works only if its "show..." field is on.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class KV_LifecycleEvents : public Component {
public:
    Color enableColor{0.8f, 1, 0, 1}, disableColor{0.8f, 0.8f, 0.8f, 1};  // of these fields in an editor
    bool showOnEnable = false, showOnDisable = false, showOnDestroy = false, showAwake = false, showStart = false;
    CallList<> onAwake, onEnable, onDisable, onStart, onDestroy;

    const Color& GetShowOnEnableColor() const { return ColorOf(showOnEnable); }
    const Color& GetShowOnDisableColor() const { return ColorOf(showOnDisable); }
    const Color& GetShowOnDestroyColor() const { return ColorOf(showOnDestroy); }
    const Color& GetShowAwakeColor() const { return ColorOf(showAwake); }
    const Color& GetShowStartColor() const { return ColorOf(showStart); }

    FIELDS(KV_LifecycleEvents, Component, enableColor, disableColor, showOnEnable, showOnDisable, showOnDestroy, showAwake,
           showStart, onAwake, onEnable, onDisable, onStart, onDestroy)

protected:
    void OnCreate() override { if (showAwake) onAwake.Invoke(); }
    void OnEnable() override { if (showOnEnable) onEnable.Invoke(); }
    void OnFirstFrame() override { if (showStart) onStart.Invoke(); }
    void OnDisable() override { if (showOnDisable) onDisable.Invoke(); }
    void OnDestroy() override { if (showOnDestroy) onDestroy.Invoke(); }

private:
    const Color& ColorOf(bool isOn) const { return isOn ? enableColor : disableColor; }
};
