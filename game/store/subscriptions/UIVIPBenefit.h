// A row in the table of subscriptions: one benefit, and a tick for each tier that has it.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Label;
class VIPReward;

class UIVIPBenefit : public Component {
public:
    Needed<VIPReward> reward;
    Needed<Label> title;
    TextWith<1, 0> about;                 // {0}: how many percent more a purchase brings
    std::vector<Ref<SceneObject>> ticks;  // silver, gold, diamond

    FIELDS(UIVIPBenefit, Component, reward, title, about, ticks)

protected:
    void OnFirstFrame() override;
};
