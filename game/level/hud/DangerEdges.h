// The edges of the screen glow red while the hero is badly hurt. They beat with his heart: faster the less health he has left, and
// louder the longer it lasts. As long as he has more health, they only flare up at each hard blow.
#pragma once
#include "engine/object/Component.h"

class Element;
class KV_SoundSet;

class DangerEdges : public Component {
public:
    float below = 0.3f;  // of his health
    Needed<Element> edges;
    Ref<KV_SoundSet> heartbeat;
    float secondsToHear = 1;  // until the heart is at its loudest: from here to his death it is hardly two

    FIELDS(DangerEdges, Component, below, edges, heartbeat, secondsToHear)

protected:
    void OnFrame() override;

private:
    float glow = 0, beat = 0;  // 0 to 1: how strong it is, and the way from one beat to the next
    float fear = 0;            // and how loud his heart is
    float lastShare = 1;
};
