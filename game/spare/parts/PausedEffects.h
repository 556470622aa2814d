// Effects that need the true time, because the game's own stands still in a pause.
#pragma once
#include "engine/object/Component.h"

/// A trail ages on the game's time. While that stands still it is cleared every so often, or it would only grow.
class TrailRendererUnscaledTime : public Component {
public:
    FIELDS(TrailRendererUnscaledTime, Component)

protected:
    void OnFrame() override;

private:
    float seconds = 0;
};

/// Gives a figure's material the true time, if it has a value "_UnscaledTime".
class UnscaledTimeWrapper : public Component {
public:
    FIELDS(UnscaledTimeWrapper, Component)

protected:
    void OnFrame() override;
};
