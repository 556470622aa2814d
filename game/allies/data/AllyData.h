// A kind of ally: its name, how it fights, and what it looks like. The allies that the player owns are AllySaves, which name their kind
// by its index in AlliesManager::allies.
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
    StreamedRef<::Template> Template, Render;  // figures: for the battle; for popups, cards and the camp

    Event<Ref<AllyData>> OnLoadAssets;  // both loads that LoadAssets began have ended

    /// Passes the figure's template to `use`, now or once it is loaded; requests at the same time share one load. After five failed
    /// attempts it passes a plain survivor instead, and the next request tries again.
    using Use = std::function<void(const Ref<::Template>&)>;
    void InstantiateTemplate(Use use) { Hand(battle, Template, std::move(use)); }
    void InstantiateRender(Use use) { Hand(render, Render, std::move(use)); }
    void LoadAssets();
    void ReleaseLoadedAssets();  // existing figures stay
    ::Template& GetRender() const;  // for pictures, which can't wait until it is loaded; a plain survivor if there is none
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
