/*
 * Copies a preset's view angle and offsets into the camera on the same object.
 */
#include "game/spare/camera/ModifyCamera.h"
#include "engine/data/Registry.h"
#include "engine/view/camera/VirtualCamera.h"

REGISTER(ModifyCamera);

void ModifyCamera::ChangePreset(int index) {
    auto* camera = Get<VirtualCamera>();
    // The check for an empty list must precede the clamp, whose upper bound would otherwise be -1.
    if (!camera || cameraPresets.empty()) return;
    auto& preset = cameraPresets[std::clamp(index, 0, int(cameraPresets.size()) - 1)];
    camera->fieldOfView = preset.FieldOfView;
    camera->followOffset = preset.FollowOffset;
    camera->trackedOffset = preset.TrackedObjectOffset;
}
