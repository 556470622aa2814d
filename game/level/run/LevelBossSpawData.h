// The bosses of one place, loaded before they are needed: big ones (giants) for every fifth level, lower ones for all others.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Streaming.h"
#include "engine/data/Template.h"
#include "engine/figure/FigureName.h"
#include <functional>

struct LevelBossSpawData {
    std::vector<StreamedRef<Template>> Big, Lower;
    OrderedMap<int, StreamedRef<Template>> Later;  // replace the big ones from these levels on: see LatestOf()
    FigureName Dress;  // the figure of the lower ones in this place; each level shows another of its looks
    FIELDS(LevelBossSpawData, NoBase, Big, Lower, Later, Dress)

    /// `ready` is called when all are loaded, or have failed; at once if they already are.
    void Init(std::function<void()> ready = {});
    void Unload();  // also forgets the `ready` functions that still wait
    Ref<Template> GetRandomBoss(int level) const;
    std::string GetNameOfBoss(int level) const;  // works before Init(); if there are several, the first one's name
    void DressUp(SceneObject& boss, int level) const;
    bool IsLoaded() const { return loading && loading->isLoaded; }

private:
    /// Unload() lets go of it, and whatever is still being loaded then finds it gone.
    struct Loading {
        std::vector<Ref<Template>> big, lower;
        OrderedMap<int, Ref<Template>> later;
        std::vector<std::function<void()>> waiting;
        std::vector<StreamedLoad<Ref<Template>>> handles;
        int left = 0;
        bool isLoaded = false;
        void CountDown();
    };
    void LoadAll();
    void Load(const StreamedRef<Template>&, const char* kind, std::function<void(const Ref<Template>&)> take);

    std::shared_ptr<Loading> loading;
};
