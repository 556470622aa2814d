/*
 * Makes pools at run time from settings given in code. Each constructor stores its settings and
 * calls Init(), which makes a pool object through Content, copies the settings into it and then
 * initializes it. Pool() hands that object out, and calls Init() again while there is none.
 */
#include "game/spare/wiring/SceneObjectPools.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"

KV_SceneObjectPool::KV_SceneObjectPool(Ref<Template> from, int capacity, int backlog, bool useCustomScene, std::string sceneName)
    : objectTemplate(from), capacity(capacity), backlog(backlog), useCustomScene(useCustomScene), sceneName(std::move(sceneName)) {
    Init();
}

void KV_SceneObjectPool::Init() {
    // Leaves pool unset, so a later Pool() tries again, logs again and returns nullptr.
    if (!objectTemplate) return Log::Error("Template for SceneObjectPool is null.");
    pool = &Statics<Content>().Make<KV_PoolObject>(objectTemplate->name);
    pool->objectTemplate = objectTemplate;
    pool->capacity = capacity;
    pool->backlog = backlog;
    pool->useCustomScene = useCustomScene;
    pool->sceneName = sceneName;
    // The settings are in place before this call; a new one belongs above it.
    pool->Init();
}

KV_PoolObject* KV_SceneObjectPool::Pool() {
    if (!pool) Init();
    return pool.Get();
}

KV_MultiSceneObjectPool::KV_MultiSceneObjectPool(std::vector<PoolObject> templates, int capacity, int backlog, bool useCustomScene,
                                                 std::string sceneName)
    : templates(std::move(templates)), capacity(capacity), backlog(backlog), useCustomScene(useCustomScene), sceneName(std::move(sceneName)) {
    Init();
}

void KV_MultiSceneObjectPool::Init() {
    if (templates.empty()) return Log::Error("Template array for MultiSceneObjectPool is null.");
    // The name is the same for each pool of this kind, so it can't tell them apart.
    pool = &Statics<Content>().Make<KV_MultiPoolObject>("several templates");
    pool->templates = templates;
    pool->poolCapacity = capacity;
    pool->poolBacklog = backlog;
    pool->useCustomScene = useCustomScene;
    pool->sceneName = sceneName;
    pool->Init();
}

KV_MultiPoolObject* KV_MultiSceneObjectPool::Pool() {
    if (!pool) Init();
    return pool.Get();
}
