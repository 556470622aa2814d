// What the steps of the start-up share that bring back the player's settings: they wait until the group is loaded.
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
    virtual void OnLoaded() = 0;  // and then Complete
    virtual const char* GetWayOut() const = 0;  // what holds without the group
    void Complete();

private:
    void Begin();
};

/// The language that the player chose. Without a choice the one that the program began with stays.
class LoadLocaleSetted : public SettingsStep {
public:
    FIELDS(LoadLocaleSetted, SettingsStep)
protected:
    void OnLoaded() override;
    const char* GetWayOut() const override { return "default locale"; }
};

/// The graphics level.
class LoadQuality : public SettingsStep {
public:
    FIELDS(LoadQuality, SettingsStep)
protected:
    void OnLoaded() override;
    const char* GetWayOut() const override { return "current quality"; }
};
