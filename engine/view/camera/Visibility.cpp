#include "engine/view/camera/Visibility.h"
#include "engine/object/Query.h"
#include "engine/object/Statics.h"
#include "engine/view/camera/Camera.h"

void Visible::Enter(Component& component) {
    if (!self) Statics<Visibility>().all.push_back(this);
    self = &component;
}

void Visible::Leave() {
    if (!std::exchange(self, nullptr) || !GameState::IsRunning()) return;
    isSeen = false;
    auto& all = Statics<Visibility>().all;
    if (auto place = std::ranges::find(all, this); place != all.end()) *place = nullptr;
}

void Visibility::Update() {
    std::erase(all, nullptr);
    auto cameras = Camera::GetAll();
    for (std::size_t i = 0; i < all.size(); ++i) {
        Visible* one = all[i];
        if (!one || !Lives::IsAlive(one->self->id)) continue;
        const SceneObject& object = one->self->GetObject();
        if (std::exchange(one->componentsKnown, object.GetComponents().size()) != object.GetComponents().size())
            one->listeners = object.GetAll<VisibilityListener>();
        if (one->listeners.empty()) continue;
        Bounds bounds = one->GetBounds();
        bool isSeen = std::ranges::any_of(cameras, [&](Camera* camera) { return camera->culling.Has(object.layer) && camera->Shows(bounds); });
        if (std::exchange(one->isSeen, isSeen) == isSeen) continue;
        for (VisibilityListener* listener : std::vector(one->listeners)) {
            if (!all[i]) break;  // a listener has disabled the component
            isSeen ? listener->OnSeen() : listener->OnUnseen();
        }
    }
}
