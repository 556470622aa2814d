// Tables of pictures for allies, weapons and rewards.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"

class Sprite;
struct Reward;
enum class BoostType;
enum class Currency;
enum class Rarity;

/// The backgrounds of the allies that the store sells.
class AlliesStoreAssets : public ConfigAsset {
public:
    std::vector<Ref<Sprite>> Sprites;
    Ref<Sprite> GetBackground(int indexAlly) const { return Sprites.at(std::size_t(indexAlly)); }
    FIELDS(AlliesStoreAssets, ConfigAsset, Sprites)
};

/// The pictures of weapons and their cards.
class EquipmentsAssets : public ConfigAsset {
public:
    KV_Dictionary<Rarity, Ref<Sprite>> ButtonSprites, IconsSprites, PanelSprites;
    Ref<Sprite> SelectedSprite;
    FIELDS(EquipmentsAssets, ConfigAsset, ButtonSprites, IconsSprites, PanelSprites, SelectedSprite)
};

/// Icons for a step in a series of rewards: not reached yet, reached, and claimed.
struct RewardIcons {
    Ref<Sprite> IdleIcon, CompletedIcon, ClaimedIcon;
    bool operator==(const RewardIcons&) const = default;
    FIELDS(RewardIcons, NoBase, IdleIcon, CompletedIcon, ClaimedIcon)
};

class RewardAssets : public ConfigAsset {
public:
    KV_Dictionary<Currency, RewardIcons> CurrencyIcons;
    KV_Dictionary<BoostType, RewardIcons> BoostIcons;
    RewardIcons RandomBoost, SupplyIcons, CrateIcons, ChallengeKeysIcons;

    std::optional<RewardIcons> GetRewardIcons(const Reward&) const;

    FIELDS(RewardAssets, ConfigAsset, CurrencyIcons, BoostIcons, RandomBoost, SupplyIcons, CrateIcons, ChallengeKeysIcons)
};
