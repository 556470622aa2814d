// The edges of the screen glow red while the hero is badly hurt, and beat the faster the less is left of him. Before that they flare
// up at each hard blow.
#pragma once
#include "engine/object/Component.h"

class Element;

class DangerEdges : public Component {
public:
    float below = 0.3f;  // of his health
    Needed<Element> edges;

    FIELDS(DangerEdges, Component, below, edges)

protected:
    void OnFrame() override;

private:
    float glow = 0, beat = 0;  // 0 to 1: how strong it is, and the way from one beat to the next
    float lastShare = 1;
};
