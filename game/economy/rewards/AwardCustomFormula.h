// A formula that gives a number for each level, difficulty or occurrence: a price, a duration, a storage size or an award.
// Content chooses the curve by the type of the asset: the camp's types are in game/camp/model/LevelFormulas.h.
#pragma once
#include "engine/object/ConfigAsset.h"

class AwardCustomFormula : public ConfigAsset {
public:
    virtual double GetValue(int value) const = 0;
    FIELDS(AwardCustomFormula, ConfigAsset)
};
