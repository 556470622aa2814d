// Lets the edges of the screen glow red while the hero is badly hurt. They pulse with his heartbeat, which is faster the less health he has
// left, and louder the longer he stays in danger. While he has more health, they only flare up at each hard blow.
#pragma once
#include "engine/object/Component.h"

class Element;
class KV_SoundSet;

class DangerEdges : public Component {
public:
    float below = 0.3f;  // the share of his health below which he counts as badly hurt
    Needed<Element> edges;
    Ref<KV_SoundSet> heartbeat;
    float secondsToHear = 1;  // until the heartbeat is at its loudest; a hero who is that badly hurt often dies within two

    FIELDS(DangerEdges, Component, below, edges, heartbeat, secondsToHear)

protected:
    void OnFrame() override;

private:
    float glow = 0, beat = 0;  // 0 to 1: how strongly the edges glow, and how much of the time between two heartbeats has passed
    float fear = 0;            // 0 to 1: how loud the heartbeat is
    float lastShare = 1;
};
