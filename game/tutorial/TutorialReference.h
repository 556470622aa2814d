// A name under which screens publish their elements, so that others can lift them above everything else or point at them:
// one object, or a list in the order of the screen.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

class TutorialReference : public ConfigAsset {
public:
    bool isArray = false;

    void ResetReferences() { object = nullptr; objects.clear(); }
    void SetObject(const Ref<SceneObject>&);  // a list adds it, unless it is in there already
    bool IsArray() const { return isArray; }
    int Length() const { return int(objects.size()); }
    Ref<SceneObject> GetObject(int index = 0) const;  // a list answers an index beyond its end with its last object
    Vector3 GetPosition(int index = 0) const;      // in window pixels; logs an error and gives 0 when nothing is published
    bool IsInReach(int index = 0) const;           // whether a tap would reach it now
    void Highlight() { Highlight(0, Length()); }  // stays bright under a Spotlight: all objects, or one
    void Highlight(int index) { Highlight(index, index + 1); }
    void Unhighlight() { Unhighlight(0, Length()); }
    void Unhighlight(int index) { Unhighlight(index, index + 1); }
    void SetActive(bool);
    void OverrideCanvas(bool value, bool clickable, int index = 0);  // lifts the object above all screens, or puts it back

    FIELDS(TutorialReference, ConfigAsset, isArray)

protected:
    void OnEnable() override { ResetReferences(); }

private:
    void Highlight(int from, int to);
    void Unhighlight(int from, int to);
    std::vector<Ref<SceneObject>> GetObjects(int from, int to) const;  // without a list: its one object, whatever the range

    Ref<SceneObject> object;
    std::vector<Ref<SceneObject>> objects;
    mutable struct {
        Ref<SceneObject> object;
        double at = 0;
        bool isIt = false;
    } reached;  // the last answer of IsInReach(), good for 0.2 seconds
};
