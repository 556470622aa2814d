// Base of the steps of the start-up that restore the player's settings: they wait until the save group is loaded.
#pragma once
#include "engine/shared/SceneLocal.h"

class KV_SaveGroup;

class SettingsStep : public Component {
public:
    Usual<KV_SaveGroup> playerConfigs;
    Ref<DoneFlag> BoolVariableInstancer;

    FIELDS(SettingsStep, Component, playerConfigs, BoolVariableInstancer)

protected:
    void OnFirstFrame() override;
    virtual void OnLoaded() = 0;  // must call Complete()
    virtual const char* GetWayOut() const = 0;  // for the log: what applies without the save group
    void Complete();

private:
    void Begin();
};

/// Restores the language that the player chose. Without a choice, the program's initial language stays.
class LoadLocaleSetted : public SettingsStep {
public:
    FIELDS(LoadLocaleSetted, SettingsStep)
protected:
    void OnLoaded() override;
    const char* GetWayOut() const override { return "default locale"; }
};

/// Restores the graphics level.
class LoadQuality : public SettingsStep {
public:
    FIELDS(LoadQuality, SettingsStep)
protected:
    void OnLoaded() override;
    const char* GetWayOut() const override { return "current quality"; }
};
