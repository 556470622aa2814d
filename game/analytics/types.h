// Records for analytics: what the player earned and spent, and the store offers on his screen. Several gains in one event are joined
// with ",".
#pragma once
#include "engine/data/Fields.h"
#include <string>

struct EarnInfo {
    std::string Type, Name, Amount, Detail, Placement, PlacementDetail, Reason;
    bool operator==(const EarnInfo&) const = default;
    FIELDS(EarnInfo, NoBase, Type, Name, Amount, Detail, Placement, PlacementDetail, Reason)
};

struct SpendInfo {
    std::string Type, Name, Amount, Reason, Placement, PlacementDetail;
    bool operator==(const SpendInfo&) const = default;
    FIELDS(SpendInfo, NoBase, Type, Name, Amount, Reason, Placement, PlacementDetail)
};

/// A store offer on the screen.
struct InfoIAP {
    std::string Placemnet, ShowType, TriggerType, PackName;
    bool operator==(const InfoIAP&) const = default;
    FIELDS(InfoIAP, NoBase, Placemnet, ShowType, TriggerType, PackName)
};
