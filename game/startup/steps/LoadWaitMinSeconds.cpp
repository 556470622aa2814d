/*
 * Calls CanPorgress() once WaitSeconds have passed since the first frame, measured on the scaled
 * clock instead of the real one.
 */
#include "game/startup/steps/LoadWaitMinSeconds.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"

REGISTER(LoadWaitMinSeconds);
REGISTER(BuildInfo);
REGISTER(BuildInfoLoader);

void LoadWaitMinSeconds::OnFirstFrame() { After(this, WaitSeconds, Clock::Scaled, Handler<>(this, &LoadWaitMinSeconds::CanPorgress)); }

void BuildInfoLoader::OnCreate() {
    auto* info = Statics<Content>().Find<BuildInfo>("BuildInfo");
    if (info) buildVersion->SetValue(info->buildVersion);
    else Log::Warning("BuildInfo.json not found!");
}
