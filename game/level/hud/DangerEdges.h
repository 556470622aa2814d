// The edges of the screen glow red while the hero is badly hurt, and beat the faster the less is left of him: his heart, which is
// heard the longer it lasts. Before that they flare up at each hard blow.
#pragma once
#include "engine/object/Component.h"

class Element;
class KV_SoundSet;

class DangerEdges : public Component {
public:
    float below = 0.3f;  // of his health
    Needed<Element> edges;
    Ref<KV_SoundSet> heartbeat;
    float secondsToHear = 1;  // until it is at its loudest: a fall lasts hardly two

    FIELDS(DangerEdges, Component, below, edges, heartbeat, secondsToHear)

protected:
    void OnFrame() override;

private:
    float glow = 0, beat = 0;  // 0 to 1: how strong it is, and the way from one beat to the next
    float fear = 0;            // and how loud his heart is
    float lastShare = 1;
};
