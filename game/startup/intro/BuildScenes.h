// The scenes that the program passes through before streaming can begin, in their order. The first one is where it starts.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/object/ConfigAsset.h"

class BuildScenes : public ConfigAsset {
public:
    std::vector<StreamedRef<SceneTemplate>> scenes;
    StreamedRef<SceneTemplate> intro;  // the first of them, until it was watched

    static std::string GetFirst();
    static std::string GetNext();  // after the active one; throws when that is none of them, or the last
    static std::string Get(int index);
    static int GetActiveIndex();   // -1: none of them

    FIELDS(BuildScenes, ConfigAsset, scenes, intro)
};
