/*
 * Translates between the enums of the game and the placement names of rewarded videos. Each lookup
 * uses the numeric value of an enum as an index or falls back to a default, so the order of the
 * tables has to follow the enums.
 */
#include "game/ads/rewards/RewardHelper.h"
#include "game/allies/types.h"
#include "game/economy/types.h"
#include <array>

// The position is the value of the RewardRequest, so a name inserted in the middle shifts all
// later ones. The size is fixed: too many names don't compile, but missing ones at the end
// silently become empty.
static constexpr std::array<std::string_view, 45> rewardPlacements = {
    "button_ally_ranged", "button_ally_melee", "button_damage", "button_hp", "button_income", "boost_speed", "boost_autoclick",
    "boost_damage", "boost_income", "boost_ally", "multiply_reward", "multiply_offline", "extra_tier", "extra_tier2", "button_supply",
    "claim_mission", "daily_free", "multiply_crate", "", "extra_tier3", "slot", "slot_ranged", "access_boss_rush", "access_bank_storm",
    "access_camp_liberation", "training_reduction", "building_reduction", "boost_campboost", "expedition_reduction", "camp_reduce",
    "boost_damage_reduction", "boost_allies_damage", "multiply_reward_challenge", "perseverance_step_2", "perseverance_step_5",
    "perseverance_step_8", "perseverance_step_11", "wheel_of_fortune", "extra_accesses_train_detour", "claim_mission_acumulation",
    "add_bench_row", "perk_crate", "button_perks", "daily_free_radio", "token_slot_machine"};

std::string_view RewardHelper::GetRVPlacement(RewardRequest request) {
    std::size_t index = std::size_t(request);
    // The check keeps a value of 45 or more from reading past the table.
    return index < rewardPlacements.size() ? rewardPlacements[index] : "";
}

RewardRequest RewardHelper::GetRewardRequestButton(UpgradeType type) {
    static constexpr RewardRequest buttons[] = {RewardRequest::IncomeButton, RewardRequest::DamageButton, RewardRequest::HealthButton};
    // Values 0, 1 and 2 give income, damage and health. Any other gives the zero value of
    // RewardRequest, which is a request like the others and no sign of failure.
    return std::size_t(type) < std::size(buttons) ? buttons[std::size_t(type)] : RewardRequest{};
}
RewardRequest RewardHelper::GetRewardRequestButton(AllyType type) {
    return type == AllyType::Melee ? RewardRequest::MeleeAlly : RewardRequest::RangedAlly;
}
