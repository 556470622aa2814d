// Ready-made framings of the virtual camera on its object, for designers to call.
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
    void ChangePreset(int index);  // beyond the list: its nearest end
    FIELDS(ModifyCamera, Component, cameraPresets)
    OPERATIONS(ModifyCamera, ChangePreset)
};
