// Assets that are told when play begins and ends, and called in every frame if they want. The KV_ConfigAssetManager in the first
// scene does this during the whole run.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Component.h"

class KV_ConfigAsset : public ConfigAsset {
public:
    bool linkToUpdate = false;  // whether OnUpdate is called

    virtual void OnEnablePlay() {}
    virtual void OnDisablePlay() {}
    virtual void OnUpdate(float deltaTime) { (void)deltaTime; }  // real seconds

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
    bool isTheOne = false;  // a second one, from a later scene, destroys itself
};
NAMES(KV_ConfigAssetManager::Mode, Awake, Start)
