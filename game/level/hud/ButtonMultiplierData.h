// Settings of UIMultiplierButton, which multiplies a level's award: it offers its factors one after the other, or always the same one.
#pragma once
#include "engine/data/Filled.h"
#include "engine/shared/SharedVariable.h"

struct ButtonMultiplierConfig {
    int Multiplier = 2;
    float Time = 1;  // seconds for which it is offered
    FIELDS(ButtonMultiplierConfig, NoBase, Multiplier, Time)
};

class ButtonMultiplierData : public ConfigAsset {
public:
    Usual<SharedString> multiplierKind;  // "dynamic", or "x5", "x4", "x3", "x2"
    Filled<ButtonMultiplierConfig> multiplierConfigs;  // in that order
    std::vector<std::string> BarColors;                // surfaces, one for each part of the bar

    std::string ButtonType() const { return multiplierKind->GetValue(); }
    bool IsDynamic() const { return ButtonType() == "dynamic"; }
    float TotalTime() const;
    int GetIndexAt(float share) const;  // the factor that is offered after this share of TotalTime()
    int GetSingleIndex() const;         // the factor that is always offered; the last one if there are fewer than multiplierKind asks for
    const ButtonMultiplierConfig& GetSingleConfig() const { return multiplierConfigs.at(std::size_t(GetSingleIndex())); }

    FIELDS(ButtonMultiplierData, ConfigAsset, multiplierKind, multiplierConfigs, BarColors)
};
