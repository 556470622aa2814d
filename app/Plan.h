// Runs the plans of --press and --command: "8 Hero, 10 UpgradeAll" lists seconds, and what to do then.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class Plan : public Component {
public:
    /// Does one item of a plan. False if there is no such thing, which is logged as an error.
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
