/*
 * Fills shared variables that other features read: the user type, set to COMMOM before the flag is
 * raised, and the version text from the BuildInfo asset.
 */
#include "game/startup/steps/LoadUserType.h"
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/ads/types.h"

REGISTER(LoadUserType);
REGISTER(BuildInfo);
REGISTER(BuildInfoLoader);
REGISTER_AS(SharedVariable<UserType>, UserTypeVariable);

void LoadUserType::OnFirstFrame() {
    userType->SetValue(UserType::COMMOM);
    boolVariableInstancer->SetValue(true);
}

void BuildInfo::FindMistakes(Mistakes& mistakes) const {
    // Compares for exact equality, so the asset must change with each new program version.
    if (buildVersion != Application::version) mistakes.Add("buildVersion", fmt::format("the program is version {}", Application::version));
}

void BuildInfoLoader::OnCreate() {
    auto* info = Statics<Content>().Find<BuildInfo>("BuildInfo");
    if (info) buildVersion->SetValue(info->buildVersion);
    else Log::Warning("BuildInfo.json not found!");
}
