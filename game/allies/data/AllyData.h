// A kind of ally: what he is called, how he fights, and what he looks like. The player's own ones are AllySaves, which name a
// kind by its place in the roster's catalogue.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/time/Routine.h"
#include "game/allies/types.h"

class Sprite;
class WeaponData;

class AllyData : public ConfigAsset {
public:
    std::string Name;
    AllyType Type = AllyType::Melee;
    AllyRarity Rarity = AllyRarity::Common;
    Needed<WeaponData> Weapon;
    float AllyAttack = 0.5f;  // a fresh recruit's hit, as a share of the hero's damage
    Ref<Sprite> AllyNormalIcon;
    StreamedRef<::Template> Template, Render;  // in battle; on a stage or in the camp

    Event<Ref<AllyData>> OnLoadAssets;  // the loads that LoadAssets began have ended

    /// Hands the template over, now or when it has been loaded, once for all who ask. A load that fails five times gives a
    /// plain survivor in its place; the next one to ask tries again.
    using Use = std::function<void(const Ref<::Template>&)>;
    void InstantiateTemplate(Use use) { Hand(battle, Template, std::move(use)); }
    void InstantiateRender(Use use) { Hand(render, Render, std::move(use)); }
    void LoadAssets();
    void ReleaseLoadedAssets();  // figures that stand somewhere stay
    bool IsLoaded() const { return battle.loaded && render.loaded; }

    FIELDS(AllyData, ConfigAsset, Name, Type, Rarity, Weapon, AllyAttack, AllyNormalIcon, Template, Render)
    void FindMistakes(Mistakes&) const;

private:
    struct Streamed {
        Ref<::Template> loaded;
        std::vector<Use> waiting;
    };
    Task<> Hand(Streamed&, StreamedRef<::Template>, Use);

    Streamed battle, render;
};
