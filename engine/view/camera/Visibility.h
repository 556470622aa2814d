// Tells components when a camera begins or stops showing their object. Each frame, after the cameras have moved, the bounds of
// every Visible are compared with their views, also in a headless game. All VisibilityListeners on the object are told, even
// disabled ones.
#pragma once
#include "engine/object/Math.h"
#include <vector>

class Component;
class SceneObject;

struct Bounds {  // a sphere in the world
    Vector3 middle{0};
    float radius = 1;
};

struct VisibilityListener {
    virtual void OnSeen() {}    // a camera shows the object now, and none did before
    virtual void OnUnseen() {}  // the object has left the view of every camera
protected:
    ~VisibilityListener() = default;
};

/// Base of components that show something. They call Enter when they are enabled, and Leave, which tells no listener, when
/// disabled.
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
    void Update();  // called by the application each frame, after the cameras have moved

private:
    friend Visible;
    std::vector<Visible*> all;
};
