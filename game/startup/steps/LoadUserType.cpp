#include "game/startup/steps/LoadUserType.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"
#include "game/ads/types.h"

REGISTER(LoadUserType);
REGISTER(LoadWaitMinSeconds);
REGISTER(BuildInfo);
REGISTER(BuildInfoLoader);
REGISTER_AS(SharedVariable<UserType>, UserTypeVariable);

void LoadUserType::OnFirstFrame() {
    userType->SetValue(UserType::COMMOM);
    boolVariableInstancer->SetValue(true);
}

void LoadWaitMinSeconds::OnFirstFrame() { After(this, WaitSeconds, Clock::Scaled, Handler<>(this, &LoadWaitMinSeconds::CanProgress)); }

void BuildInfoLoader::OnCreate() {
    auto* info = Statics<Content>().Find<BuildInfo>("BuildInfo");
    if (info) buildVersion->SetValue(info->buildVersion);
    else Log::Warning("BuildInfo.json not found!");
}
