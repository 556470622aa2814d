#include "game/level/camera/RoomForParty.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/VirtualCamera.h"

REGISTER(RoomForParty);

void RoomForParty::OnFirstFrame() {
    const auto& camera = *Get<VirtualCamera>();
    usual = wanted = {camera.trackedOffset.y, camera.fieldOfView};
    Statics<Screen>().onResize.Register(this, [this] { usual.fieldOfView = Get<VirtualCamera>()->fieldOfView; wanted = usual; });
}

void RoomForParty::Show(const Framing& framing) {
    auto& camera = *Get<VirtualCamera>();
    camera.trackedOffset.y = framing.lookedAt;
    camera.fieldOfView = framing.fieldOfView;
}

/// While this camera films, it only adapts to less room: a panel that closes moves nobody.
void RoomForParty::OnFrame() {
    const auto& camera = *Get<VirtualCamera>();
    if (camera.priority == 0) return Show(wanted = usual);
    if (room->GetObject().IsActive()) {
        Rect free = room->GetRect();
        float half = Screen::GetSize().y / 2;
        Framing fitting = Fit(free.y / half - 1, (free.y + free.height) / half - 1);
        wanted = {std::min(wanted.lookedAt, fitting.lookedAt), std::max(wanted.fieldOfView, fitting.fieldOfView)};
    }
    float share = 1 - std::exp(-Time::UnscaledDelta() * 4.6f / tiltSeconds);
    Show({glm::mix(camera.trackedOffset.y, wanted.lookedAt, share), glm::mix(camera.fieldOfView, wanted.fieldOfView, share)});
}

RoomForParty::Framing RoomForParty::Fit(float lower, float upper) const {
    const Vector3 from = Get<VirtualCamera>()->followOffset;
    const float away = glm::length(Vector2(from.x, from.z));
    const float feet = std::atan(-from.y / (away - inFront)), hats = std::atan((height - from.y) / away);
    Framing fitting = usual;
    float edge = std::tan(glm::radians(usual.fieldOfView) / 2);
    const float widest = edge * 1.7f;
    while (std::atan(upper * edge) - std::atan(lower * edge) < hats - feet && edge < widest) edge *= 1.02f;
    fitting.fieldOfView = glm::degrees(2 * std::atan(edge));
    fitting.lookedAt = std::min(usual.lookedAt, from.y + away * std::tan(feet - std::atan(lower * edge)));
    return fitting;
}
