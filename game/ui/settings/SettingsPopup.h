// A popup of the settings: it comes and goes by two sequences of the data. The cross and a tap beside it close it.
#pragma once
#include "engine/object/Component.h"

class KV_Sequence;

class SettingsPopup : public Component {
public:
    Needed<KV_Sequence> showAnimation, hideAnimation;

    virtual void Show();
    void Hide();
    void Close() { Hide(); }

    FIELDS(SettingsPopup, Component, showAnimation, hideAnimation)
    OPERATIONS(SettingsPopup, Show, Hide, Close)
};
