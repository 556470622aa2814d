// Who is seen? After the cameras have moved, everything that can be seen is held against what they show, also when nobody
// draws it. Components beside it that want to know hear of it, even those that are switched off.
#pragma once
#include "engine/object/Math.h"
#include <vector>

class Component;
class SceneObject;

struct Bounds {  // a ball in the world
    Vector3 middle{0};
    float radius = 1;
};

struct VisibilityListener {
    virtual void OnSeen() {}    // a camera shows it now, and none did
    virtual void OnUnseen() {}  // it has left every camera's view
protected:
    ~VisibilityListener() = default;
};

/// Base of components that show something. They enter when they are enabled, and leave without a notice.
class Visible {
public:
    virtual Bounds GetBounds() const = 0;

protected:
    ~Visible() { Leave(); }
    void Enter(Component& self);
    void Leave();

private:
    friend class Visibility;
    Component* self = nullptr;
    std::vector<VisibilityListener*> listeners;
    std::size_t componentsKnown = 0;
    bool isSeen = false;
};

class Visibility {
public:
    void Update();  // the application's, after the cameras

private:
    friend Visible;
    std::vector<Visible*> all;
};
