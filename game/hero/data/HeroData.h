// One of the heroes: who he is, how he looks, how strong he grows.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "game/hero/types.h"

class KV_SaveGroup;
class KV_SoundSet;
class Sprite;
class StatValueData;

class HeroData : public ConfigAsset {
public:
    std::string NameTrack, Alert;
    LocalizedString Name, Background, KnackName, KnackDescription;
    Ref<Sprite> Icon, KnackIcon;
    HeroRank Rank = HeroRank::A;
    Ref<::Template> Template;  // with a Hero
    Ref<KV_SaveGroup> heroSave;
    bool NeedPurchase = false;
    Color FeverBarColor;
    Ref<KV_SoundSet> SFX_Hit, SFX_Death, SFX_Selected, SFX_Win;
    Ref<StatValueData> AttackValueConfiguration, HealthValueConfiguration;

    FIELDS(HeroData, ConfigAsset, NameTrack, Alert, Name, Background, KnackName, KnackDescription, Icon, KnackIcon, Rank,
           Template, heroSave, NeedPurchase, FeverBarColor, SFX_Hit, SFX_Death, SFX_Selected, SFX_Win,
           AttackValueConfiguration, HealthValueConfiguration)
};

using HeroDataVariable = SharedVariable<Ref<HeroData>>;
using HeroDataValueList = SharedVariable<std::vector<Ref<HeroData>>>;
