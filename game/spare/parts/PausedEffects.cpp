/*
 * Both components act in each frame, and do nothing if their object lacks the trail or figure.
 */
#include "game/spare/parts/PausedEffects.h"
#include "engine/data/Registry.h"
#include "engine/effect/LineEffect.h"
#include "engine/figure/FigureModel.h"

REGISTER(TrailRendererUnscaledTime);
REGISTER(UnscaledTimeWrapper);

void TrailRendererUnscaledTime::OnFrame() {
    auto* trail = Get<TrailEffect>();
    if (!trail || Time::GetScale() != 0) return;
    seconds += Time::UnscaledDelta();
    // The trail's own duration is the period. The sum isn't reset when a pause ends, so short
    // pauses add up.
    if (seconds < trail->seconds) return;
    seconds = 0;
    trail->Clear();
}

void UnscaledTimeWrapper::OnFrame() {
    auto* figure = Get<FigureModel>();
    if (figure && figure->HasValue("_UnscaledTime")) figure->SetFloat("_UnscaledTime", float(Time::Unscaled()));
}
