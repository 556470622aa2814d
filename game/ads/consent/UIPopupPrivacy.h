// For the buttons that lead to the player's privacy options.
#pragma once
#include "engine/object/Component.h"

class UIPopupPrivacy : public Component {
public:
    void Request_Privacy();
    FIELDS(UIPopupPrivacy, Component)
    OPERATIONS(UIPopupPrivacy, Request_Privacy)
};
