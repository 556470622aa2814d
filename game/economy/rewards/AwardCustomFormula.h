// A number for each level, difficulty or occurrence: prices, durations, storage, awards. Designers choose the curve by the
// class that they write: the camp's are in game/camp/model/LevelFormulas.h.
#pragma once
#include "engine/object/ConfigAsset.h"

class AwardCustomFormula : public ConfigAsset {
public:
    virtual double GetValue(int value) const = 0;
    FIELDS(AwardCustomFormula, ConfigAsset)
};
