// Assets that want to know when play begins and ends, and to be called every frame. The manager that stands in the first
// scene does it for the whole run.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Component.h"

class KV_ConfigAsset : public ConfigAsset {
public:
    bool linkToUpdate = false;  // wants OnUpdate

    virtual void OnEnablePlay() {}
    virtual void OnDisablePlay() {}
    virtual void OnUpdate(float deltaTime) { (void)deltaTime; }  // true time

    FIELDS(KV_ConfigAsset, ConfigAsset, linkToUpdate)
};

class KV_ConfigAssetManager : public Component {
public:
    enum class Mode { Awake, Start };

    Mode initializationTime = Mode::Awake;  // at its creation, or with its first frame
    std::vector<Ref<KV_ConfigAsset>> objects;

    FIELDS(KV_ConfigAssetManager, Component, initializationTime, objects)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void Initialize();
    bool isTheOne = false;  // a second one, of a later scene, goes at once
};
NAMES(KV_ConfigAssetManager::Mode, Awake, Start)
