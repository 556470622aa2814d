#include "game/level/display/DamagePopupManager.h"
#include "engine/data/Registry.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/time/Time.h"
#include "engine/ui/world/WorldLabel.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/core/RunBoard.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/level/BattleBoard.h"
#include "game/level/display/UIDamagePopup.h"
#include <algorithm>
#include <cmath>
#include <optional>

REGISTER(DamagePopupManager);

void DamagePopupManager::RefreshCap() {
    int level = Statics<GraphicsQuality>().GetLevel();
    if (std::exchange(cachedQualityLevel, level) == level) return;
    cap = std::max(1, level <= 0 ? maxActivePopupsHigh : level == 1 ? maxActivePopupsMedium : maxActivePopupsLow);
    while (Count() > cap) RecycleOne();
}

void DamagePopupManager::Register(UIDamagePopup& popup) {
    if (popup.ActiveIndex >= 0) return;
    RefreshCap();
    while (Count() >= cap) RecycleOne();
    popup.ActiveIndex = Count();
    active.push_back(&popup);
}

void DamagePopupManager::Unregister(UIDamagePopup& popup) { FastRemoveAt(popup.ActiveIndex); }

namespace {
/// How far apart two places are on the screen, in metres where the first one is.
class Apart {
public:
    Apart(const Camera& camera, const Vector3& place) : camera(camera), here(camera.ToScreen(place)),
        metre(camera.GetPixelSize().y / (2 * std::tan(glm::radians(camera.fieldOfView) / 2) * std::max(here.z, 1.f))) {}
    bool IsWithin(Vector2 room, const Vector3& other) const {
        Vector2 way = glm::abs(WayTo(other));
        return way.x < room.x && way.y < room.y;
    }
    Vector2 WayTo(const Vector3& other) const { return Vector2(camera.ToScreen(other) - here) / metre; }

private:
    const Camera& camera;
    Vector3 here;
    float metre;
};
}  // namespace

UIDamagePopup* DamagePopupManager::FindAt(const Vector3& goal) {
    auto* camera = Camera::GetMain();
    if (!camera || !HasInstance()) return nullptr;
    const Apart apart(*camera, goal);
    auto& all = Instance()->active;
    for (int i = Instance()->Count(); i-- > 0;) {
        UIDamagePopup* popup = all[i];
        if (!apart.IsWithin(popup->GetRoom(), popup->GetGoal())) continue;
        if (popup->TakesMore()) return popup;
        popup->GetObject().SetActive(false);  // and so leaves the list
    }
    return nullptr;
}

/// Over the hero is all from his feet to his health bar, and as wide as half a number beside him.
static bool IsOverHero(const Apart& hero, const Vector3& place) { return hero.IsWithin({0.9f, 1.5f}, place); }
static Vector3 MiddleOf(const SceneObject& hero) { return hero.GetPosition() + Vector3(0, 1.3f, 0); }

bool DamagePopupManager::HasRoom(const Vector3& goal) {
    auto* camera = Camera::GetMain();
    if (!camera) return true;
    const WorldLabel* sign = HasInstance() ? Instance()->sign.Get() : nullptr;
    if (sign && sign->IsEnabled() && Apart(*camera, goal).IsWithin({1.1f, 0.7f}, sign->GetObject().GetPosition())) return false;
    auto& hero = TheBattle().protagonist->View();
    return !hero || !IsOverHero(Apart(*camera, MiddleOf(*hero)), goal);
}

bool DamagePopupManager::IsFightInView() {
    bool isStageCleared = Surroundings::Get().stage > 0;  // the fighters that are hit are hidden then
    return !isStageCleared && TheBattle().liveCamera->GetValue() != GameCameras::Dead;
}

void DamagePopupManager::FastRemoveAt(int place) {
    if (place < 0 || place >= Count()) return;
    active[place]->ActiveIndex = -1;
    if (UIDamagePopup* last = active.back(); last->ActiveIndex >= 0) {
        active[place] = last;
        last->ActiveIndex = place;
    }
    active.pop_back();
}

void DamagePopupManager::RecycleOne() {
    SceneObject& object = active.front()->GetObject();
    FastRemoveAt(0);
    object.SetActive(false);
}

void DamagePopupManager::AddOfAllies(const LargeValue& damage, const Vector3& place, KV_PoolObject* numbers) {
    ofAllies += damage;
    placeOfAllies = place;
    numbersOfAllies = numbers;
}

void DamagePopupManager::TellOfAllies(float seconds) {
    constexpr float pause = 1, aside = 2.4f;
    if (TheRun().HasLevelEnded() || !IsFightInView()) ofAllies = 0;
    if ((sinceAllies += seconds) < pause || ofAllies <= 0 || !numbersOfAllies) return;
    sinceAllies = 0;
    auto& hero = TheBattle().protagonist->View();
    if (const float way = hero ? placeOfAllies.x - hero->GetPosition().x : aside; std::abs(way) < aside) placeOfAllies.x += std::copysign(aside, way) - way;
    if (SceneObject* number = numbersOfAllies->Get(placeOfAllies)) number->Get<UIDamagePopup>()->Setup(ofAllies, false);
    ofAllies = 0;
}

/// When the numbers of two giants would overlap, the upper one rises, and sinks again when there is room.
void DamagePopupManager::KeepApart(UIDamagePopup& ofGiant, const Camera& camera, float seconds) const {
    constexpr float rising = 5, sinking = 1, slack = 0.1f;  // metres a second, and metres
    const Apart here(camera, ofGiant.GetGoal());
    float room = 2 * slack;  // below it
    for (const UIDamagePopup* other : active) {
        if (other == &ofGiant || !other->IsGiants() || !other->TakesMore()) continue;
        const Vector2 way = here.WayTo(other->GetGoal()), both = (ofGiant.GetSize() + other->GetSize()) / 2.f;
        const bool isBelow = way.y < 0 || (way.y == 0 && other->ActiveIndex < ofGiant.ActiveIndex);
        if (isBelow && std::abs(way.x) < both.x + slack) room = std::min(room, -way.y - both.y);
    }
    if (room < 0) ofGiant.Lift(ofGiant.IsNew() ? -room : std::min(rising * seconds, -room));
    else if (room > slack) ofGiant.Lift(-std::min(sinking * seconds, room - slack));
}

void DamagePopupManager::OnFrame() {
    RefreshCap();
    float seconds = Time::Delta();
    TellOfAllies(seconds);
    while (!active.empty() && !IsFightInView()) RecycleOne();
    if (active.empty()) return;
    auto* camera = Camera::GetMain();
    auto& hero = TheBattle().protagonist->View();
    std::optional<Apart> party;
    if (camera && hero) party.emplace(*camera, MiddleOf(*hero));
    for (int i = Count(); i-- > 0;) {
        UIDamagePopup& popup = *active[i];
        if (camera && popup.IsGiants()) KeepApart(popup, *camera, seconds);
        bool isShown = popup.Tick(seconds);
        bool isOverHero = party && !popup.IsGiants() && IsOverHero(*party, popup.GetObject().GetPosition());  // he walks on, and reaches it
        if (isShown && !isOverHero) continue;
        FastRemoveAt(i);
        popup.GetObject().SetActive(false);
    }
}
