// The player's properties, which go with every analytics event: how far he is, what he has, and where he came from.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/services/Reports.h"

class CampLevel;
class SlotMachineManagerSO;

class UserPropertiesTrackSO : public ConfigAsset {
public:

    struct PropertiesInfo {
        int level_current = 0;
        std::string mode_current, event_current, user_id, connection_type, suite_exp;
        std::string ua_network, ua_campaign, ua_adgroup, ua_creative, ua_tracker_name;
        int is_iap_user_n = 0, iap_count_n = 0, active_day_n = 0, win_streak_n = 0, lose_streak_n = 0;
        std::string survivor_info_current, allies_info_current, weapon_info_current;  // "steve:A,zina:S", "hinge:2:1" with tier and number
        int quests_current = 0;
        double balance_money_n = 0, balance_ingot_n = 0, balance_food_n = 0, balance_coupon_n = 0, balance_materials_n = 0;
        int balance_supply_n = 0, balance_crate_n = 0;
        double balance_radio_n = 0;
        int balance_token_n = 0, camp_level_n = 0;
        FIELDS(PropertiesInfo, NoBase, level_current, mode_current, event_current, user_id, connection_type, suite_exp, ua_network, ua_campaign,
               ua_adgroup, ua_creative, ua_tracker_name, is_iap_user_n, iap_count_n, active_day_n, win_streak_n, lose_streak_n, survivor_info_current,
               allies_info_current, weapon_info_current, quests_current, balance_money_n, balance_ingot_n, balance_food_n, balance_coupon_n,
               balance_materials_n, balance_supply_n, balance_crate_n, balance_radio_n, balance_token_n, camp_level_n)
    };
    PropertiesInfo GetProperties() const;
    ReportValues GetSlotMachineProperties() const;  // those that change while the fair is open

    FIELDS(UserPropertiesTrackSO, ConfigAsset)

private:
    std::string GetSurvivorInfo() const;
    std::string GetAlliesInfo() const;
    static std::string GetWeaponsIfo();
};
