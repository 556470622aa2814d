// Shows the time until the next unit of energy, and nothing while energy is full.
#pragma once
#include "engine/object/Component.h"

class KV_EnergyManager;
class Label;

class KV_EnergyTimer : public Component {
public:
    enum Format { Days = 1, Hours = 2, Minutes = 4, Seconds = 8, Decimals = 16 };

    Needed<KV_EnergyManager> manager;
    Needed<Label> timerText;
    std::string beforeText, afterText;
    int format = Minutes | Seconds;  // a sum of the above

    std::string Write(TimeSpan left) const;

    FIELDS(KV_EnergyTimer, Component, manager, timerText, beforeText, afterText, format)

protected:
    void OnFrame() override;
};
