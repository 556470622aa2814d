// A kind of enemy: from which level on it comes, out of which pool, and what the player is told about it. Waves, saves and reports know
// it by the name of its asset.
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
    /// Now and then one of this kind comes in place of an enemy of this class. If it isn't set, the kind only comes in waves that name it.
    std::optional<EnemyClass> Among;
    int MinLevel = 1;
    Needed<KV_StreamedPoolObject> Pool;
    Ref<Sprite> Icon;                 // on the notice that this kind is new; without an icon there is no notice
    LocalizedString Title, Subtitle;
    UIRenderObjectData Render;

    EnemyClass ComesAs() const { return Among.value_or(Kind); }  // the class by which waves call it
    static Ref<EnemyData> Find(EnemyClass);

    FIELDS(EnemyData, ConfigAsset, Kind, Among, MinLevel, Pool, Icon, Title, Subtitle, Render)
    IDENTITY(Kind)
    void FindMistakes(Mistakes&) const;
};
