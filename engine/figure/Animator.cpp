#include "engine/figure/Animator.h"
#include "engine/data/Registry.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"
#include "engine/figure/ObjectBody.h"
#include "engine/object/Roster.h"
#include "engine/object/Statics.h"
#include "engine/time/Time.h"

REGISTER(Animator);

Animator::Animator() = default;
Animator::~Animator() = default;

int Animator::HashOf(std::string_view name) {
    std::uint32_t hash = 2166136261u;
    for (char letter : name) hash = (hash ^ std::uint8_t(letter)) * 16777619u;
    return int(hash);
}

// ---- parameters

void Animator::Begin() const {
    if (begun == controller && (begun || tracks.empty())) return;
    begun = controller;
    values.clear();
    tracks.clear();
    if (!controller) return;
    for (std::size_t i = 0; i < controller->CountParameters(); ++i) values.push_back(controller->GetParameter(int(i)).value);
    tracks.resize(controller->GetLayers().size());
}

void Animator::Set(const std::string& name, float value) {
    Begin();
    int index = begun ? begun->FindParameter(name) : -1;
    if (index >= 0 && std::exchange(values[index], value) != value) LookAgain();
}

float Animator::GetFloat(const std::string& name) const {
    Begin();
    int index = begun ? begun->FindParameter(name) : -1;
    return index < 0 ? 0 : values[index];
}

void Animator::SetController(const Ref<AnimatorController>& to) {
    controller = to;
    Begin();
    FindFigure();
}

// ---- states

void Animator::OnEnable() {
    Statics<Roster<Animator>>().Enter(*this);
    Begin();
    FindFigure();
    ShowMoves();
}

void Animator::OnDisable() {
    Statics<Roster<Animator>>().Leave(*this);
    begun = nullptr;
    tracks.assign(1, {});
}

AnimatorStateInfo Animator::GetState(int layer) const {
    Begin();
    if (!begun || std::size_t(layer) >= tracks.size()) return {};
    const Track& track = tracks[layer];
    auto& states = begun->GetLayers()[layer].states.entries;
    if (states.empty()) return {};
    return {states[track.state].second.hash, track.time, track.length, layer};
}

void Animator::Play(const std::string& state, int layer, float normalizedTime) {
    Begin();
    if (!begun || std::size_t(layer) >= tracks.size()) return;
    auto& states = begun->GetLayers()[layer].states.entries;
    auto found = std::ranges::find(states, state, [](auto& entry) { return entry.first; });
    if (found != states.end()) Enter(layer, int(found - states.begin()), 0, normalizedTime);
}

const Figure* Animator::GetShape() const { return model ? model->GetShape() : body ? &body->GetShape() : nullptr; }

/// Finds the figure to move, and its motions for the present states. Called again when the FigureModel shows another figure.
void Animator::FindFigure() {
    if (!model) {
        FigureModel* own = Get<FigureModel>();
        model = own ? own : GetInChildren<FigureModel>(true);
        if (!model && !body) body = std::make_unique<ObjectBody>(GetObject());
    }
    const Figure* shape = GetShape();
    modelRevision = model ? model->GetRevision() : -1;
    if (!begun) return;
    for (std::size_t i = 0; i < tracks.size(); ++i) {
        Track& track = tracks[i];
        const AnimatorLayer& layer = begun->GetLayers()[i];
        if (layer.states.entries.empty()) continue;
        const AnimatorState& state = layer.states.entries[track.state].second;
        track.motion = shape ? shape->FindMotion(state.motion) : nullptr;
        track.length = state.seconds > 0 ? state.seconds : track.motion ? track.motion->seconds : 1;
        track.lastMotion = nullptr;
        track.blend = 1;
        track.joints.clear();
        if (!shape || layer.joints.empty()) continue;
        track.joints.assign(shape->joints.size(), 0);
        for (auto& name : layer.joints)
            for (int joint : shape->FindBoth(name)) track.joints[joint] = 1;
        for (std::size_t joint = 1; joint < shape->joints.size(); ++joint)
            track.joints[joint] |= track.joints[shape->joints[joint].parent];
    }
}

void Animator::Enter(int layer, int index, float blend, float time) {
    Track& track = tracks[layer];
    auto& states = begun->GetLayers()[layer].states.entries;
    track.lastMotion = track.motion;
    track.lastTime = track.time;
    track.lastRate = GetRate(states[track.state].second, track);
    track.blend = blend > 0 ? 0 : 1;
    track.blendRate = blend > 0 ? 1 / blend : 0;

    const AnimatorState& state = states[index].second;
    track.state = index;
    track.time = time;
    track.isNew = true;
    track.staysUntil = atOnce;
    const Figure* shape = GetShape();
    track.motion = shape ? shape->FindMotion(state.motion) : nullptr;
    track.length = state.seconds > 0 ? state.seconds : track.motion ? track.motion->seconds : 1;
    if (blend > 0 && track.motion && track.motion->stride > 0) track.time = FindStep(track);
}

namespace {
struct Walkers {
    int count = 0;
};
}  // namespace

/// The point of a walking motion to start at. A figure that already walks continues its step; others each start at another point,
/// so that a crowd doesn't march in step.
float Animator::FindStep(const Track& track) {
    if (walker == 0) walker = ++Statics<Walkers>().count;
    float step = track.lastMotion && track.lastMotion->stride > 0 ? track.lastTime : 0.618034f * float(walker % 1000);
    return step - std::floor(step);
}

float Animator::GetRate(const AnimatorState& state, const Track& track) const {
    float rate = state.speed;
    if (state.speedIndex >= 0) rate *= values[state.speedIndex];
    if (state.paceIndex >= 0 && track.motion && track.motion->stride > 0)
        return rate * values[state.paceIndex] / track.motion->stride;
    return rate / track.length;
}

bool Animator::IsMet(const AnimatorTransition& transition, const Track& track) const {
    if (transition.target < 0 || (transition.after && track.time < *transition.after)) return false;
    return std::ranges::all_of(transition.when.all, [&](const AnimatorCondition& condition) {
        if (condition.index < 0) return false;
        float value = values[condition.index];
        switch (condition.test) {
            case AnimatorCondition::Set: return value != 0;
            case AnimatorCondition::NotSet: return value == 0;
            case AnimatorCondition::Equal: return value == condition.value;
            case AnimatorCondition::Different: return value != condition.value;
            case AnimatorCondition::Less: return value < condition.value;
            default: return value > condition.value;
        }
    });
}

bool Animator::IsTrigger(const AnimatorCondition& condition) const {
    return condition.index >= 0 && begun->GetParameter(condition.index).kind == AnimatorParameter::Trigger;
}

bool Animator::HasTrigger(const AnimatorTransition& transition) const {
    return std::ranges::any_of(transition.when.all, [&](auto& one) { return IsTrigger(one); });
}

/// The first transition whose conditions are met, or null.
const AnimatorTransition* Animator::FindWayOut(const AnimatorLayer& plan, const Track& track) const {
    for (auto& transition : plan.any)
        if (IsMet(transition, track)) {
            bool leadsOn = transition.target != track.state || HasTrigger(transition);  // only a trigger restarts the present state
            return leadsOn ? &transition : nullptr;
        }
    for (auto& transition : plan.states.entries[track.state].second.then)
        if (IsMet(transition, track)) return &transition;
    return nullptr;
}

/// Follows a transition out of the present state, if one is possible. Its triggers are reset once all layers have seen them. If
/// none is, `staysUntil` says when to look again, unless a parameter changes before.
void Animator::Choose(int layer) {
    Track& track = tracks[layer];
    if (track.time < track.staysUntil) return;
    const AnimatorLayer& plan = begun->GetLayers()[layer];
    if (const AnimatorTransition* way = FindWayOut(plan, track)) {
        for (auto& condition : way->when.all)
            if (IsTrigger(condition)) usedTriggers |= 1ull << (condition.index & 63);
        return Enter(layer, way->target, way->blend);
    }
    track.staysUntil = std::numeric_limits<float>::max();
    for (auto* ways : {&plan.any, &plan.states.entries[track.state].second.then})
        for (auto& transition : *ways)
            if (transition.after && *transition.after > track.time) track.staysUntil = std::min(track.staysUntil, *transition.after);
}

void Animator::UseUpTriggers() {
    if (!usedTriggers) return;
    for (std::size_t i = 0; i < values.size(); ++i)
        if (usedTriggers >> i & 1) values[i] = 0;
    usedTriggers = 0;
    LookAgain();
}

void Animator::Advance(int layer, float seconds) {
    Track& track = tracks[layer];
    track.time += seconds * GetRate(begun->GetLayers()[layer].states.entries[track.state].second, track);
    if (track.blend >= 1) return;
    track.lastTime += seconds * track.lastRate;
    track.blend = std::min(track.blend + seconds * track.blendRate, 1.f);
}

bool Animator::HasListeners() {
    std::size_t count = GetObject().GetComponents().size();
    if (std::exchange(componentsKnown, count) != count) listeners = GetObject().GetAll<AnimatorListener>();
    return !listeners.empty();
}

void Animator::Tell(int layer, bool isNew) {
    AnimatorStateInfo info = GetState(layer);
    for (std::size_t i = 0; i < listeners.size(); ++i) isNew ? listeners[i]->OnStateEnter(*this, info) : listeners[i]->OnStateUpdate(*this, info);
}

void Animator::Step(float seconds) {
    if (begun != controller) {
        Begin();
        modelRevision = -1;
    }
    if (!begun || tracks.empty()) return;
    if (model && model->GetRevision() != modelRevision) FindFigure();
    if (seconds <= 0 && !tracks.front().isNew) return;
    bool isHeard = HasListeners();
    for (int layer = 0; layer < int(tracks.size()); ++layer) {
        Advance(layer, seconds);
        Choose(layer);
        bool isNew = std::exchange(tracks[layer].isNew, false);
        if (!isHeard) continue;
        Tell(layer, isNew);
        if (!begun || std::size_t(layer) >= tracks.size()) return;  // a listener has removed the controller
    }
    UseUpTriggers();
    ShowMoves();
}

void Animator::ShowMoves() {
    if (!begun) return;
    if (model) {
        model->ExpectPose(*this);
    } else if (body) {
        GiveMoves(body->GetMoves());
        body->Show();
    }
}

void Animator::GiveMoves(std::vector<PlayedMotion>& moves) const {
    if (!begun) return;
    moves.clear();
    for (const Track& track : tracks) {
        auto* joints = track.joints.empty() ? nullptr : &track.joints;
        bool isOver = &track != &tracks.front();  // an upper layer; without a motion it shows the layers below
        bool isBlending = track.blend < 1, fadesOut = isOver && !track.motion;  // but they mustn't show between two motions
        if (isBlending && (track.lastMotion || !isOver)) moves.push_back({track.lastMotion, track.lastTime, fadesOut ? 1 - track.blend : 1, joints});
        if (track.motion || !isOver) moves.push_back({track.motion, track.time, isBlending ? glm::smoothstep(0.f, 1.f, track.blend) : 1, joints});
    }
}

void Animator::StepAll() {
    float scaled = Time::Delta(), unscaled = Time::UnscaledDelta();
    Statics<Roster<Animator>>().Each([&](Animator& one) {
        try {
            one.Step((one.isUnscaled ? unscaled : scaled) * one.speed);
        } catch (...) {
            LogFailure(one.Describe(), std::current_exception());
        }
    });
}
