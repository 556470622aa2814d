// Presses buttons at given moments, by their names: --press "3 Hero, 4 UpgradeAll". So screens can be looked at.
#pragma once
#include "engine/object/Component.h"

class Presses : public Component {
public:
    static void Begin(const std::string& plan);

protected:
    void OnFrame() override;

private:
    struct Press {
        double at = 0;
        std::string name;
    };
    std::vector<Press> plan;  // the next one last
};
