// A thing in the world or on the screen: a name, a place, children, and components that give it behaviour.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Math.h"
#include "engine/object/Ref.h"
#include <span>
#include <vector>

class Component;
class Scene;

/// Is told when an object or one of its parents has moved. Colliders use it.
struct PlaceWatcher {
    virtual void OnMoved() = 0;
protected:
    ~PlaceWatcher() = default;
};

/// Takes over the placing of an object. Elements do so for the interface's layout, whose world positions are window pixels, and
/// JointFollower for what hangs on a figure.
struct Placer {
    virtual void Settle() = 0;     // called before a place is read: does the work that is due
    virtual void Moved() = 0;      // code has moved the object
    virtual void Regrouped() {}    // it has another parent, or another place among its siblings
    virtual void LostChild() {}    // a child went to another parent, or was destroyed
    virtual void ChangedComponents() {}
    virtual const Matrix* GetOrigin() const { return nullptr; }  // used instead of the parent's place; never turned
    virtual class Element* AsElement() { return nullptr; }
protected:
    ~Placer() = default;
};

class SceneObject final : public Object {
public:
    std::string name, tag;
    int layer = 0;

    ~SceneObject() override;
    std::string Describe() const override { return GetPath(); }
    std::string GetPath() const;  // "Main/Hud/Title"

    // ---- activity: an object is active if it and all its parents are
    void SetActive(bool);
    bool IsActiveSelf() const { return isActiveSelf; }
    bool IsActive() const { return isActive; }
    bool IsGone() const { return isGone; }  // destroyed, though its last calls may still be to come

    // ---- hierarchy
    SceneObject* GetParent() const { return parent; }
    std::span<const std::shared_ptr<SceneObject>> GetChildren() const { return children; }
    void SetParent(SceneObject*, bool keepsWorldPlace = true);
    int GetSiblingIndex() const;
    void SetSiblingIndex(int);
    void MoveToBack() { SetSiblingIndex(0); }       // drawn first
    void MoveToFront() { SetSiblingIndex(1 << 30); }
    SceneObject& GetRoot();
    Scene* GetScene() const { return parent ? parent->GetScene() : scene; }
    SceneObject* FindChild(std::string_view path) const;         // "Panel/Title", among the children
    SceneObject* FindDescendant(std::string_view name) const;    // breadth first
    bool IsWithin(const SceneObject& other) const;               // itself, or below it
    void SetLayer(int, bool withChildren);

    // ---- components, by class or interface, in the order they were added
    template <class T> T* Get() const;
    template <class T> std::vector<T*> GetAll() const;
    template <class T> T* GetInChildren(bool withInactive = false) const;   // itself first, then depth first
    template <class T> std::vector<T*> GetAllInChildren(bool withInactive = false) const;
    template <class T> T* GetInParents(bool withInactive = false) const;    // itself first
    template <class T> T& Add();  // if the object is active, OnCreate() and OnEnable() have run by then
    template <class T> T& GetOrAdd();
    std::span<const std::shared_ptr<Component>> GetComponents() const { return components; }
    /// Calls the operation of that name, without values, on every component that has one. False if none has.
    bool Send(std::string_view operation);

    // ---- place
    const Vector3& GetLocalPosition() const { if (placer) placer->Settle(); return localPosition; }
    const Quaternion& GetLocalTurn() const { if (placer) placer->Settle(); return localTurn; }
    const Vector3& GetLocalScale() const { return localScale; }
    Vector3 GetLocalDegrees() const { return DegreesOf(GetLocalTurn()); }
    void SetLocalPosition(Vector3);
    void SetLocalTurn(const Quaternion&);
    void SetLocalDegrees(Vector3 to) { SetLocalTurn(TurnFromDegrees(to)); }
    void SetLocalScale(Vector3 to) { localScale = to; MarkMoved(); }

    const Matrix& GetPlace() const { if (isPlaceOld || placer) RefreshPlace(); return place; }
    Vector3 GetPosition() const { return GetPlace()[3]; }
    const Quaternion& GetTurn() const { GetPlace(); return turn; }
    const Vector3& GetScale() const { GetPlace(); return scale; }
    Vector3 GetDegrees() const { return DegreesOf(GetTurn()); }
    void SetPosition(Vector3);
    void SetTurn(const Quaternion&);
    void SetDegrees(Vector3 to) { SetTurn(TurnFromDegrees(to)); }
    Vector3 GetAhead() const { return GetTurn() * Vector3(0, 0, 1); }
    Vector3 GetRight() const { return GetTurn() * Vector3(1, 0, 0); }
    Vector3 GetUp() const { return GetTurn() * Vector3(0, 1, 0); }
    Vector3 ToWorld(Vector3 local) const { return GetPlace() * Vector4(local, 1); }
    Vector3 ToLocal(Vector3 world) const { return glm::inverse(GetPlace()) * Vector4(world, 1); }

    void AddPlaceWatcher(PlaceWatcher& watcher) { watchers.push_back(&watcher); }
    void RemovePlaceWatcher(PlaceWatcher& watcher) { std::erase(watchers, &watcher); }
    void SetPlacer(Placer* who) { placer = who; }
    Placer* GetPlacer() const { return placer; }
    // For the placer: these move the object without calling Placer::Moved().
    const Vector3& GetGivenPosition() const { return localPosition; }
    void Place(Vector3 localPosition);
    void Place(Vector3 localPosition, const Quaternion& localTurn);
    void ExpectMove() { SpreadMoved(); }  // the placer will change its place when that is next read

    // References in data may mean an object, and calls may switch it on and off.
    FIELDS(SceneObject, NoBase)
    OPERATIONS(SceneObject, SetActive)

private:
    friend class World;
    friend class Component;
    template <class T> void AddAllInChildren(bool withInactive, std::vector<T*>& found) const;
    void MarkMoved();
    void SpreadMoved();
    void TellMoved();
    void RefreshPlace() const;
    Vector3 FromWorld(Vector3) const;  // into the space of localPosition
    void SpreadActivity();
    std::vector<std::shared_ptr<SceneObject>>& Siblings();

    std::vector<std::shared_ptr<SceneObject>> children;
    std::vector<std::shared_ptr<Component>> components;
    SceneObject* parent = nullptr;
    Scene* scene = nullptr;  // of a root
    bool isActiveSelf = true, isActive = false;
    bool isAsleep = false;  // it is still being built, and all below it
    bool isGone = false;
    std::uint32_t search = 0, rank = 0;  // for World::SortByRank(): its latest search, and its place there

    Vector3 localPosition{0}, localScale{1};
    Quaternion localTurn{1, 0, 0, 0};
    // A place is old when it must be computed anew. If an object's place is old, so are those of all below it.
    mutable bool isPlaceOld = true;
    mutable Matrix place{1};
    mutable Quaternion turn{1, 0, 0, 0};
    mutable Vector3 scale{1};
    std::vector<PlaceWatcher*> watchers;
    Placer* placer = nullptr;
};
