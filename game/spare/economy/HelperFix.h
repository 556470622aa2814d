// Compensates players for a fault of one version: those who were at a certain quest with it get money, once on each device.
#pragma once
#include "engine/object/Component.h"

class HelperFix : public Component {
public:
    std::string KV_KEY_SAVE = "REFOUNDED_MONEY_QUEST";
    std::string version = "0.8.8";
    int quest = 176;
    float money = 6e10f;

    FIELDS(HelperFix, Component, KV_KEY_SAVE, version, quest, money)

protected:
    void OnFirstFrame() override;
};
