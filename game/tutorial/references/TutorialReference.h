// A name under which screens publish their elements, so that others can lift them above everything else or point at them:
// one object, or a list in the order of the screen.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

class TutorialReference : public ConfigAsset {
public:
    bool isArray = false;

    void ResetReferences() { object = nullptr, objects.clear(); }
    void SetObject(const Ref<SceneObject>&);  // a list has each once
    bool IsArray() const { return isArray; }
    int Length() const { return int(objects.size()); }
    Ref<SceneObject> GetObject(int index = 0) const;  // of a list the last one, if it is shorter
    Vector3 GetPosition(int index = 0) const;      // in the window; 0 and a message when nothing is published
    void OverrideCanvas(bool value, bool clickable);  // above all screens, and back

    FIELDS(TutorialReference, ConfigAsset, isArray)

protected:
    void OnEnable() override { ResetReferences(); }

private:
    Ref<SceneObject> object;
    std::vector<Ref<SceneObject>> objects;
};
