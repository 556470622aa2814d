// Makes the calls that designers list for the moments of its object's life, each switched on by itself.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class KV_LifecycleEvents : public Component {
public:
    Color enableColor{0.8f, 1, 0, 1}, disableColor{0.8f, 0.8f, 0.8f, 1};  // of the switches, where designers see them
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
