// Two small steps of the start-up: LoadUserType makes every player a common user, BuildInfoLoader publishes the build's version.
#pragma once
#include "engine/shared/SceneLocal.h"

enum class UserType;

class LoadUserType : public Component {
public:
    Usual<SharedVariable<UserType>> userType;
    Needed<DoneFlag> boolVariableInstancer;
    FIELDS(LoadUserType, Component, userType, boolVariableInstancer)
protected:
    void OnFirstFrame() override;
};

class BuildInfo : public ConfigAsset {
public:
    std::string buildVersion;
    FIELDS(BuildInfo, ConfigAsset, buildVersion)
    void FindMistakes(Mistakes&) const;
};

class BuildInfoLoader : public Component {
public:
    Usual<SharedString> buildVersion;
    FIELDS(BuildInfoLoader, Component, buildVersion)
protected:
    void OnCreate() override;
};
