// Pools that code makes for itself, without an asset in the content.
#pragma once
#include "game/core/pools/KV_MultiPoolObject.h"
#include "game/core/pools/KV_PoolObject.h"

// Keeps its settings after construction, because Pool() may need them for another Init().
class KV_SceneObjectPool {
public:
    KV_SceneObjectPool(Ref<Template> objectTemplate, int capacity, int backlog, bool useCustomScene = false, std::string sceneName = "");
    // Makes a new pool object on each call that has a template, and lets pool point to it; Pool()
    // calls it only while pool is null.
    void Init();
    KV_PoolObject* Pool();  // nullptr without a template

private:
    Ref<Template> objectTemplate;
    int capacity, backlog;
    bool useCustomScene;
    std::string sceneName;
    Ref<KV_PoolObject> pool;
};

// The same for several templates, which share one capacity and one backlog setting.
class KV_MultiSceneObjectPool {
public:
    using PoolObject = KV_MultiPoolObject::PoolObject;
    KV_MultiSceneObjectPool(std::vector<PoolObject> templates, int capacity, int backlog, bool useCustomScene = false,
                            std::string sceneName = "");
    void Init();
    // nullptr as long as the list of templates is empty.
    KV_MultiPoolObject* Pool();

private:
    std::vector<PoolObject> templates;
    int capacity, backlog;
    bool useCustomScene;
    std::string sceneName;
    Ref<KV_MultiPoolObject> pool;
};
