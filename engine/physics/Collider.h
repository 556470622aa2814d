// The body of an object in physics, which overlap queries, rays and contacts can find. They find it while it is active and
// enabled, on the layer of its object, at the place where the object is at that very moment.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"
#include "engine/physics/Shape.h"

class Collider : public Component, PlaceWatcher {
public:
    Vector3 centre{0};        // in the object's own space
    bool isTrigger = false;   // a zone, not a body: queries can leave it out
    LayerMask touches;        // the layers that its ContactListeners hear about

    const Shape& GetShape() const;
    /// The shape that it would have if its object stood there.
    virtual Shape ShapeAt(Vector3 position, const Quaternion& turn) const = 0;
    bool IsOlderThan(const Collider& other) const { return number < other.number; }  // created before it
    int GetLayer() const { return GetObject().layer; }
    /// Call it after you have changed fields by code.
    void Refresh();

    FIELDS(Collider, Component, centre, isTrigger, touches)
    OPERATIONS(Collider, Refresh)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    Vector3 CentreAt(Vector3 position, const Quaternion& turn) const;

private:
    friend class Space;
    friend class Contacts;
    void OnMoved() override;

    // The shape is kept between queries: an object that only moves changes no more than its centre.
    mutable Shape shape;
    mutable Vector3 offset{0};    // of its centre from the object
    mutable float reach = 0;
    mutable Quaternion shapedTurn{0, 0, 0, 0};
    mutable Vector3 shapedScale{0};
    mutable bool isShapeOld = true, isFormOld = true;

    bool isOn = false, isChanged = false;
    int number = 0;               // in the order of creation
    std::size_t place = 0;        // in Space's list of all enabled colliders

    // For Contacts: what its listeners have been told.
    std::vector<Ref<Collider>> touching;
    std::optional<Vector3> lastCentre;
    std::size_t componentsSeen = 0;
    bool hasListener = false;
};

class SphereCollider : public Collider {
public:
    float radius = 0.5f;
    Shape ShapeAt(Vector3 position, const Quaternion& turn) const override;
    FIELDS(SphereCollider, Collider, radius)
};

/// It stands upright in its object's space; the height counts from end to end.
class CapsuleCollider : public Collider {
public:
    float radius = 0.5f, height = 2;
    Shape ShapeAt(Vector3 position, const Quaternion& turn) const override;
    FIELDS(CapsuleCollider, Collider, radius, height)
};

class BoxCollider : public Collider {
public:
    Vector3 size{1};
    Shape ShapeAt(Vector3 position, const Quaternion& turn) const override;
    FIELDS(BoxCollider, Collider, size)
};

/// An interface for components beside a collider, which are told what it touches. The collider's whole way in a frame counts, so nothing
/// is too fast to be hit. The calls come after the frame's physics steps. If `other` is destroyed, there is no OnContactLeft().
struct ContactListener {
    virtual void OnContactEntered(Collider& own, Collider& other) { (void)own; (void)other; }
    virtual void OnContactStays(Collider& own, Collider& other) { (void)own; (void)other; }  // each later frame
    virtual void OnContactLeft(Collider& own, Collider& other) { (void)own; (void)other; }
protected:
    ~ContactListener() = default;
};
