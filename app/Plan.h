// Does something at given moments: "8 Hero, 10 UpgradeAll" are the seconds and what is wanted then.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class Plan : public Component {
public:
    /// False for what can't be done; that is an error of the run.
    using Does = std::function<bool(const std::string& wanted)>;
    static void Begin(const std::string& text, Does);

protected:
    void OnFrame() override;

private:
    struct Item {
        double at = 0;
        std::string wanted;
    };
    std::vector<Item> items;  // the next one last
    Does does;
};
