/*
 * Plays named animations and shows skins on the parts of an object. Play and Queue only change the
 * timeline; StepAll then moves each enabled skeleton on, raises its events, starts what is waiting
 * and last writes the poses. Poses are offsets from the places at rest, which FindPlaces records
 * before the first pose is shown.
 */
#include "engine/ui/motion/Skeleton.h"
#include "engine/data/Registry.h"
#include "engine/object/Roster.h"
#include "engine/object/Statics.h"

REGISTER(SkeletonData);
REGISTER(Skeleton);

static constexpr float tolerance = 1e-4f;  // seconds, for rounding: six frames of 1/30 s have to reach 0.2 s
static Roster<Skeleton>& AllSkeletons() { return Statics<Roster<Skeleton>>(); }

// An empty curve counts as rest: 0 for move and turn, 1 for sizes and alpha. `scale` multiplies
// both sides, so scale 2 with width 0.5 gives (1, 2).
SkeletonPose SkeletonTrack::At(float seconds) const {
    auto read = [&](const Curve& curve, float atRest) { return curve.IsEmpty() ? atRest : curve.At(seconds); };
    float size = read(scale, 1);
    return {{read(x, 0), read(y, 0)}, read(turn, 0), {size * read(width, 1), size * read(height, 1)}, read(alpha, 1)};
}

void Skeleton::OnCreate() {
    if (!startingAnimation.empty()) Play(startingAnimation, startingLoops);
    ShowSkin();
}
void Skeleton::OnEnable() { AllSkeletons().Enter(*this); }
void Skeleton::OnDisable() { AllSkeletons().Leave(*this); }

void Skeleton::StepAll() {
    AllSkeletons().Each([](Skeleton& one) { one.Step(one.isUnscaled ? Time::UnscaledDelta() : Time::Delta()); });
}

// ---- the timeline

void Skeleton::FindMistakes(Mistakes& mistakes) const {
    if (data)
        for (auto& [name, animation] : data->animations.entries)
            for (auto& [part, _] : animation.parts.entries)
                if (!GetObject().FindDescendant(part)) mistakes.Add("data", fmt::format("its animation \"{}\" moves \"{}\", which is not here", name, part));
    if (!data || startingAnimation.empty() || data->animations.Find(startingAnimation)) return;
    std::vector<std::string_view> known;
    for (auto& [name, _] : data->animations.entries) known.push_back(name);
    mistakes.Add("startingAnimation", fmt::format("there is no animation \"{}\"{}", startingAnimation, DidYouMean(startingAnimation, known)));
}

// Entry 0 stands for an unknown animation and uses up no number.
Skeleton::Run Skeleton::MakeRun(const std::string& name, bool loops, float delay) {
    const SkeletonAnimation* animation = data ? data->animations.Find(name) : nullptr;
    return {animation ? ++latest : 0, name, animation, loops, delay};
}

Skeleton::Entry Skeleton::Play(const std::string& animation, bool loops) {
    Run run = MakeRun(animation, loops, 0);
    // Leaves before anything is changed, so an unknown name neither stops the current animation
    // nor empties the queue.
    if (!run.entry) return 0;
    waiting.clear();
    Begin(std::move(run), 0);
    return latest;
}

Skeleton::Entry Skeleton::Queue(const std::string& animation, bool loops, float delay) {
    Run run = MakeRun(animation, loops, delay);
    if (!run.entry) return 0;
    waiting.push_back(std::move(run));
    // Only the first in the queue has a start time. Begin plans the next one when its predecessor
    // starts.
    if (waiting.size() == 1) PlanNext();
    return latest;
}

void Skeleton::Begin(Run run, float from) {
    current = std::move(run);
    time = from;
    isStartTold = false;
    roundsTold = 0;
    // Comes last, as the plan depends on the new animation and its time.
    PlanNext();
}

void Skeleton::PlanNext() {
    if (waiting.empty()) return;
    float length = current.animation ? current.animation->seconds : 0;
    // A loop is left at the end of its round: with a length of 0.5 at time 1.2, the next starts at
    // 1.5. Otherwise it starts at the end, or now if that has passed.
    if (current.loops && length > 0) nextAt = (std::floor(time / length) + 1) * length;
    else nextAt = std::max(time, length);
    nextAt += waiting.front().delay;
}

void Skeleton::Step(float seconds) {
    time += seconds;
    Entry last = latest;  // what a handler queues now starts in the next frame
    // Events come first, so the end of one animation is told before the next begins. It is a loop
    // because a long frame can pass several short animations.
    while (TellAll() && !waiting.empty() && waiting.front().entry <= last && time >= nextAt - tolerance) {
        Run next = std::move(waiting.front());
        waiting.erase(waiting.begin());
        // Carries the surplus over: planned for 0.5 and reached at 0.53, the next starts at 0.03.
        // The tolerance can make the difference negative, hence the max.
        Begin(std::move(next), std::max(0.f, time - nextAt));
    }
    if (current.animation) ShowPose();
}

/// Raises onStart and onComplete when it is time. False if a handler has started another animation.
bool Skeleton::TellAll() {
    Entry entry = current.entry;
    if (!entry) return true;
    // The flag is set before the handlers run. If one calls Play, Begin clears the flag for the
    // new animation, and setting it afterwards would swallow that onStart.
    if (!std::exchange(isStartTold, true)) onStart.Raise(entry);
    if (current.entry != entry) return false;
    float length = current.animation->seconds;
    // Counts finished rounds: a loop of 0.2 s at 0.65 s has 3. Several rounds within one step
    // raise onComplete once.
    int rounds = time < length - tolerance ? 0 : current.loops && length > 0 ? int((time + tolerance) / length) : 1;
    if (std::exchange(roundsTold, rounds) < rounds) onComplete.Raise(entry);
    return current.entry == entry;
}

// ---- what is seen

SkeletonPose Skeleton::GetPose(const std::string& part) const {
    return GetPose(current.animation ? current.animation->parts.Find(part) : nullptr);
}

SkeletonPose Skeleton::GetPose(const SkeletonTrack* track) const {
    if (!track) return {};
    float length = current.animation->seconds;
    // A loop wraps round, so 1.3 s in 0.5 s shows 0.3 s; others hold their last pose.
    return track->At(current.loops && length > 0 ? std::fmod(time, length) : std::min(time, length));
}

// Runs once, as later the objects may already be posed. It gathers the parts of all animations and
// skins, so that a part the current animation doesn't move returns to rest. Missing parts are kept
// without an object, which lets ShowSkin find every name.
void Skeleton::FindPlaces() {
    if (!places.empty() || !data) return;
    auto add = [&](const std::string& part) {
        if (std::ranges::find(places, part, &Place::part) != places.end()) return;
        SceneObject* object = part == GetName() ? &GetObject() : GetObject().FindDescendant(part);
        if (!object) {
            places.push_back({part});
            return;
        }
        places.push_back({part, object, object->Get<SkeletonPart>(), object->GetLocalPosition(), object->GetLocalDegrees(),
                          object->GetLocalScale()});
    };
    for (auto& [name, animation] : data->animations.entries)
        for (auto& [part, track] : animation.parts.entries) add(part);
    for (auto& [name, looks] : data->skins.entries)
        for (auto& [part, look] : looks.entries) add(part);
}

void Skeleton::ShowPose() {
    FindPlaces();
    for (Place& place : places) {
        if (!place.object) continue;
        // Looks the track up only when the animation has changed, not in each frame.
        if (std::exchange(place.animation, current.animation) != current.animation) place.track = current.animation->parts.Find(place.part);
        SkeletonPose pose = GetPose(place.track);
        if (place.shower) {
            place.shower->SetPose(pose);
            continue;
        }
        // Starts from the place at rest each time, so offsets don't add up over frames.
        place.object->SetLocalPosition(place.at + Vector3(pose.move, 0));
        place.object->SetLocalDegrees(place.degrees + Vector3(0, 0, pose.turn));
        place.object->SetLocalScale(place.scale * Vector3(pose.scale, 1));
    }
}

bool Skeleton::SetSkin(const std::string& name) {
    if (!data || !data->skins.Find(name)) return false;
    skin = name;
    ShowSkin();
    return true;
}

void Skeleton::ShowSkin() {
    auto* looks = data ? data->skins.Find(skin) : nullptr;
    if (!looks) return;
    FindPlaces();
    for (auto& [part, look] : looks->entries) {
        // The search can't miss, since FindPlaces has entered the parts of every skin. Parts that
        // this skin doesn't list keep their look.
        Place& place = *std::ranges::find(places, part, &Place::part);
        if (place.object && place.shower) place.shower->SetLook(look);
    }
}
