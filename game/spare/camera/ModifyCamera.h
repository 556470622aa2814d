// Presets for the VirtualCamera on its object, which wired events can apply.
#pragma once
#include "engine/object/Component.h"

struct CameraPresets {
    float FieldOfView = 60;
    Vector3 FollowOffset{0}, TrackedObjectOffset{0};
    FIELDS(CameraPresets, NoBase, FieldOfView, FollowOffset, TrackedObjectOffset)
};

class ModifyCamera : public Component {
public:
    std::vector<CameraPresets> cameraPresets;
    void ChangePreset(int index);  // an index outside of the list means its nearest end
    FIELDS(ModifyCamera, Component, cameraPresets)
    OPERATIONS(ModifyCamera, ChangePreset)
};
