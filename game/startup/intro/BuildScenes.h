// The scenes that the program passes through before streaming can begin, in their order. The program starts in the first one.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/object/ConfigAsset.h"

class BuildScenes : public ConfigAsset {
public:
    std::vector<StreamedRef<SceneTemplate>> scenes;
    StreamedRef<SceneTemplate> intro;  // the first of the scenes; left out once the player has watched it

    static std::string GetFirst();
    static std::string GetNext();  // after the active scene; throws if that is none of these scenes, or the last one
    static std::string Get(int index);
    static int GetActiveIndex();   // -1: none of these scenes

    FIELDS(BuildScenes, ConfigAsset, scenes, intro)
};
