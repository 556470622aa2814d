#include "game/level/display/UIDamagePopup.h"
#include "engine/data/Registry.h"
#include "engine/object/Statics.h"
#include "engine/ui/world/WorldLabel.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/level/display/DamagePopupManager.h"

REGISTER(UIDamagePopup);

static constexpr float lifeSeconds = 0.6f, shrinkSeconds = 0.18f, fading = 4.5f, largest = 1.6f, bursting = 4;

namespace {
struct LatestOrder {
    int value = 0;
};
}  // namespace

static float RiseOf(bool isCritical) { return isCritical ? 3.5f : 1.f; }  // metres a second, at first
Vector3 UIDamagePopup::GoalOf(const Vector3& hit, bool isCritical) { return hit + Vector3(0, RiseOf(isCritical) / fading, 0); }

void UIDamagePopup::Setup(const LargeValue& damage, bool critical) {
    if (!label) label = Get<WorldLabel>();
    sum = damage;
    isCritical = critical;
    goesWith = {};
    timer = lifeSeconds;
    scale = 1;
    lift = 0;
    GetObject().SetLocalScale(Vector3(1));
    label->order = ++Statics<LatestOrder>().value;  // later numbers lie above
    ShowSum();
    const float drift = isCritical ? 0.85f : 0.7f, share = std::fmod(float(label->order) * 0.618f, 1.f);  // spread evenly, without using up random numbers
    moveVector = {drift * (2 * share - 1), RiseOf(isCritical), 0};
    goal = GoalOf(GetObject().GetPosition(), isCritical);
    if (auto manager = DamagePopupManager::Instance()) manager->Register(*this);
}

void UIDamagePopup::Add(const LargeValue& damage, bool critical) {
    sum += damage;
    isCritical |= critical;
    if (IsGiants()) timer = lifeSeconds;
    ShowSum();
}

Vector2 UIDamagePopup::GetSize() const { return scale * label->size * Vector2(0.55f * float(label->text.size()), 1); }

void UIDamagePopup::StayWith(SceneObject& whom, Vector3 beside) {
    goesWith = &whom;
    besideHim = beside;
    ShowSum();
}

void UIDamagePopup::ShowSum() {
    label->SetText(KV_KiloFormat::FormatShort(double(sum)));
    label->size = isCritical || IsGiants() ? fontSizeCriticalHit : fontSize;
    label->color = isCritical ? criticalHitColor : damageColor->GetValue();
    label->icon = isCritical && !IsGiants() ? criticalHitIcon : nullptr;
}

bool UIDamagePopup::Tick(float seconds) {
    float fade = fading * seconds;
    GetObject().SetPosition(GetObject().GetPosition() + moveVector * seconds);
    moveVector -= moveVector * fade;
    if (goesWith) GetObject().SetPosition(goal = goesWith->GetPosition() + besideHim + Vector3(0, lift, 0));
    if (IsGiants()) scale = timer >= 0 ? std::min(scale + 0.5f * seconds, largest) : scale + bursting * seconds;
    else scale += timer > shrinkSeconds ? seconds : -seconds;
    GetObject().SetLocalScale(Vector3(scale));
    timer -= seconds;
    if (timer >= 0) return true;
    label->color.a -= fade;
    return label->color.a > 0;
}

void UIDamagePopup::OnDisable() {
    timer = -1;  // a number that was taken away takes no more hits: the next one shows a new number
    if (ActiveIndex >= 0 && DamagePopupManager::HasInstance()) DamagePopupManager::Instance()->Unregister(*this);
}
