// A kind of the dead: from which level on he comes, out of which pool, and what the player is told of him. He is known by the name of
// his asset, in waves, saves and reports.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/text/Texts.h"
#include "game/level/types.h"
#include "game/ui/UIRenderObjectData.h"
#include <optional>

class KV_StreamedPoolObject;
class Sprite;

class EnemyData : public ConfigAsset {
public:
    EnemyClass Kind{};
    std::optional<EnemyClass> Among;  // he comes now and then in the place of one of these; else where a wave names him
    int MinLevel = 1;
    Needed<KV_StreamedPoolObject> Pool;
    Ref<Sprite> Icon;                 // of the notice that he is new; without one there is none
    LocalizedString Title, Subtitle;
    UIRenderObjectData Render;

    EnemyClass ComesAs() const { return Among.value_or(Kind); }
    static Ref<EnemyData> Find(EnemyClass);

    FIELDS(EnemyData, ConfigAsset, Kind, Among, MinLevel, Pool, Icon, Title, Subtitle, Render)
    IDENTITY(Kind)
};
