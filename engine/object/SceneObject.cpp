#include "engine/object/SceneObject.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include <algorithm>

REGISTER(SceneObject);

SceneObject::~SceneObject() = default;

std::string SceneObject::GetPath() const { return parent ? parent->GetPath() + "/" + name : name; }

// ---- hierarchy

SceneObject& SceneObject::GetRoot() { return parent ? parent->GetRoot() : *this; }
std::vector<std::shared_ptr<SceneObject>>& SceneObject::Siblings() { return parent ? parent->children : scene->roots; }

void SceneObject::SetParent(SceneObject* to, bool keepsWorldPlace) {
    if (to == parent || isGone || (to && to->IsWithin(*this))) return;
    Vector3 position = GetPosition();
    Quaternion worldTurn = GetTurn();
    auto self = std::static_pointer_cast<SceneObject>(shared_from_this());
    Scene* home = GetScene();
    std::erase(Siblings(), self);
    if (parent && parent->placer) parent->placer->LostChild();
    parent = to;
    scene = to ? nullptr : home;
    Siblings().push_back(std::move(self));
    if (placer) placer->Regrouped();
    SpreadMoved();
    if (keepsWorldPlace) {
        SetTurn(worldTurn);
        SetPosition(position);
    }
    bool isNowActive = isActiveSelf && !isAsleep && (!parent || parent->isActive);
    if (isNowActive != isActive) isNowActive ? TheWorld().Activate(std::array{this}) : TheWorld().Deactivate(*this);
}

int SceneObject::GetSiblingIndex() const {
    auto& siblings = const_cast<SceneObject*>(this)->Siblings();
    auto found = std::ranges::find(siblings, this, [](auto& one) { return one.get(); });
    return int(found - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    if (isGone) return;
    auto& siblings = Siblings();
    int from = GetSiblingIndex(), to = std::clamp(index, 0, int(siblings.size()) - 1);
    if (from == to) return;
    auto first = siblings.begin();
    if (from < to) std::rotate(first + from, first + from + 1, first + to + 1);
    else std::rotate(first + to, first + from, first + from + 1);
    if (placer) placer->Regrouped();
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
    std::string_view step = path.substr(0, path.find('/'));
    for (auto& child : children)
        if (child->name == step) return step.size() == path.size() ? child.get() : child->FindChild(path.substr(step.size() + 1));
    return nullptr;
}

SceneObject* SceneObject::FindDescendant(std::string_view wanted) const {
    std::vector<const SceneObject*> level{this};
    for (std::size_t i = 0; i < level.size(); ++i)
        for (auto& child : level[i]->children) {
            if (child->name == wanted) return child.get();
            level.push_back(child.get());
        }
    return nullptr;
}

bool SceneObject::IsWithin(const SceneObject& other) const {
    return this == &other || (parent && parent->IsWithin(other));
}

void SceneObject::SetLayer(int to, bool withChildren) {
    layer = to;
    if (withChildren)
        for (auto& child : children) child->SetLayer(to, true);
}

// ---- activity

void SceneObject::SetActive(bool isOn) {
    if (isActiveSelf == isOn || isGone) return;
    isActiveSelf = isOn;
    bool isNowActive = isActiveSelf && !isAsleep && (!parent || parent->isActive);
    if (isNowActive == isActive) return;
    isNowActive ? TheWorld().Activate(std::array{this}) : TheWorld().Deactivate(*this);
}

void SceneObject::SpreadActivity() {
    isActive = isActiveSelf && !isAsleep && (!parent || parent->isActive);
    for (auto& child : children)
        if (child->isActive != (child->isActiveSelf && !child->isAsleep && isActive)) child->SpreadActivity();
}

bool SceneObject::Send(std::string_view operation) {
    bool isHeard = false;
    std::vector<Ref<Component>> receivers;
    for (auto& component : components) receivers.emplace_back(component.get());
    for (auto& receiver : receivers)
        if (receiver) isHeard |= CallByName(*receiver, operation);
    return isHeard;
}

// ---- place

void SceneObject::MarkMoved() {
    if (placer) placer->Moved();
    SpreadMoved();
}

/// Crowds walk without turning, so this must be fast: if the rest of the matrix is valid, only its last column is computed anew.
void SceneObject::SetLocalPosition(Vector3 to) {
    if (localPosition == to && !placer) return;
    localPosition = to;
    if (isPlaceOld || placer || (parent && parent->placer)) return MarkMoved();
    place[3] = Vector4(to, 1);
    if (parent) place[3] = parent->place[0] * to.x + parent->place[1] * to.y + parent->place[2] * to.z + parent->place[3];
    TellMoved();
}

void SceneObject::SetLocalTurn(const Quaternion& to) {
    if (localTurn == to && !placer) return;
    localTurn = to;
    MarkMoved();
}

void SceneObject::Place(Vector3 to) {
    if (localPosition == to) return;
    localPosition = to;
    SpreadMoved();
}

void SceneObject::Place(Vector3 to, const Quaternion& turned) {
    if (localPosition == to && localTurn == turned) return;
    localPosition = to;
    localTurn = turned;
    SpreadMoved();
}

void SceneObject::SpreadMoved() {
    if (isPlaceOld) return;
    isPlaceOld = true;
    TellMoved();
}

void SceneObject::TellMoved() {
    for (PlaceWatcher* watcher : watchers) watcher->OnMoved();
    for (auto& child : children) child->SpreadMoved();
}

void SceneObject::RefreshPlace() const {
    if (Placer* near = placer ? placer : parent ? parent->placer : nullptr) near->Settle();
    if (!isPlaceOld) return;
    glm::mat3 turned = glm::mat3_cast(localTurn);
    Matrix local(Vector4(turned[0] * localScale.x, 0), Vector4(turned[1] * localScale.y, 0),
                 Vector4(turned[2] * localScale.z, 0), Vector4(localPosition, 1));
    if (const Matrix* origin = placer ? placer->GetOrigin() : nullptr) {
        place = *origin * local;
        turn = localTurn;
        scale = (*origin)[0][0] * localScale;
    } else if (parent) {
        place = parent->GetPlace() * local;
        turn = parent->turn * localTurn;
        scale = parent->scale * localScale;
    } else {
        place = local;
        turn = localTurn;
        scale = localScale;
    }
    isPlaceOld = false;
}

Vector3 SceneObject::FromWorld(Vector3 point) const {
    if (placer) placer->Settle();
    if (const Matrix* origin = placer ? placer->GetOrigin() : nullptr) return glm::inverse(*origin) * Vector4(point, 1);
    if (!parent) return point;
    if (!placer) return parent->ToLocal(point);
    const Matrix& above = parent->GetPlace();  // for the interface, where many coins fly at once: a third of the work of ToLocal()
    return glm::inverse(glm::mat3(above)) * (point - Vector3(above[3]));
}
void SceneObject::SetPosition(Vector3 to) { SetLocalPosition(FromWorld(to)); }
void SceneObject::SetTurn(const Quaternion& to) { SetLocalTurn(parent ? glm::inverse(parent->GetTurn()) * to : to); }
