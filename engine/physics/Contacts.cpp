#include "engine/physics/Contacts.h"
#include "engine/system/Log.h"

std::vector<Ref<Collider>>& Contacts::FindListening() {
    listening.clear();
    for (Collider* collider : Statics<Space>().GetAll()) {
        if (collider->IsGone()) continue;
        std::size_t count = collider->GetObject().GetComponents().size();
        if (std::exchange(collider->componentsSeen, count) != count) collider->hasListener = collider->Get<ContactListener>();
        if (collider->hasListener) listening.emplace_back(collider);
    }
    return listening;
}

void Contacts::BeginSteps() {
    Statics<Space>().BeginFrame();
    for (auto& collider : FindListening())
        if (!collider->lastCentre) collider->lastCentre = collider->GetShape().centre;
}

void Contacts::Tell() {
    for (auto& collider : FindListening())
        if (collider && collider->isOn) Tell(*collider);
}

void Contacts::Tell(Collider& own) {
    Find(own);
    before.assign(own.touching.begin(), own.touching.end());
    own.touching.assign(now.begin(), now.end());
    for (auto& other : before)
        if (other && std::ranges::find(now, other) == now.end()) Call(own, *other, &ContactListener::OnContactLeft);
    for (auto& other : now) {
        if (!other) continue;
        bool isKnown = std::ranges::find(before, other) != before.end();
        Call(own, *other, isKnown ? &ContactListener::OnContactStays : &ContactListener::OnContactEntered);
    }
}

void Contacts::Find(Collider& own) {
    now.clear();
    const Shape& shape = own.GetShape();
    Vector3 from = std::exchange(own.lastCentre, shape.centre).value_or(shape.centre);
    auto add = [&](Collider& other) {
        bool isOwn = other.GetObject().IsWithin(own.GetObject()) || own.GetObject().IsWithin(other.GetObject());
        if (!isOwn && std::ranges::find(now, &other) == now.end()) now.emplace_back(&other);
        return true;
    };
    auto& space = Statics<Space>();
    if (from != shape.centre) {  // what it met first is told first
        float thickness = shape.radius > 0 ? shape.radius : std::min({shape.half.x, shape.half.y, shape.half.z});
        float distance = glm::distance(from, shape.centre);
        std::vector<std::pair<float, Collider*>> met;
        space.EachOnWay(from, (shape.centre - from) / distance, distance, thickness, {own.touches},
                        [&](Collider& other, float flown) { met.emplace_back(flown, &other); });
        std::ranges::stable_sort(met, {}, &std::pair<float, Collider*>::first);
        for (auto& [flown, other] : met) add(*other);
    }
    space.EachTouching(shape, {own.touches}, add);
}

void Contacts::Call(Collider& own, Collider& other, Moment moment) {
    for (ContactListener* listener : own.GetObject().GetAll<ContactListener>()) {
        if (own.IsGone()) return;
        try {
            (listener->*moment)(own, other);
        } catch (...) {
            Log::Error("{}: a contact: {}", own.Describe(), MessageOf(std::current_exception()));
        }
    }
}
