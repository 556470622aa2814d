#include "game/core/animations/KV_Sequence.h"
#include "engine/data/Registry.h"
#include "engine/shared/SharedEvent.h"
#include "game/core/animations/KV_UtilityAnimations.h"

REGISTER(KV_Sequence);

/// Counts a run of the sequence as playing for as long as its coroutine's frame lives, however it ends. The sequence itself may
/// be destroyed before that.
struct KV_Sequence::Run {
    Ref<KV_Sequence> of;
    explicit Run(KV_Sequence& of) : of(&of) { ++of.playing; }
    Run(const Run&) = delete;
    ~Run() { if (of && of->playing > 0) --of->playing; }
};

void KV_Sequence::Play() {
    if (playMode == PlayMode::SigleRestart) Stop();
    if (playMode == PlayMode::Single && playing > 0) return;
    StartRoutine(PlaySequence());
}

void KV_Sequence::Stop() {
    StopRoutines();
    playing = 0;
}

/// Moves "step" on to the next one whose condition holds. False at the end of the steps.
bool KV_Sequence::FindNext(std::size_t& step) const {
    while (step < steps.size() && steps[step].conditional && !steps[step].GetCondition()) ++step;
    return step < steps.size() && steps[step].type != Step::Type::End;
}

Routine KV_Sequence::PlaySequence() {
    Run run(*this);
    for (std::size_t i = 0; FindNext(i); ++i) {
        if (steps[i].type == Step::Type::WaitForContinue) {
            waitForContinue = true;
            while (run.of && waitForContinue) co_await NextFrame{};
        } else {
            double delay = double(steps[i].delay.GetValue());
            if (useUnscaledTime) co_await RealSeconds{delay};
            else co_await Seconds{delay};
            if (!run.of) co_return;
            Act(i);
            if (run.of && steps[i].type == Step::Type::Sequence && steps[i].sequence) co_await steps[i].sequence->PlaySequence();
        }
        if (!run.of) co_return;  // destroyed while another sequence was playing it as a step
    }
}

void KV_Sequence::Act(std::size_t index) {
    const Step& step = steps[index];
    if (step.type == Step::Type::Event)
        for (auto& call : step.onStep) call();
    if (step.type != Step::Type::UtilityAnimations) return;
    for (auto& [object, mode] : step.animationObjects) {
        if (!object) continue;
        if (mode == Step::UtilityAnimationMode::PopOut) object->PopOut();
        else object->PopIn();
    }
}

void KV_Sequence::Register() {
    for (auto& trigger : eventTriggers)
        if (trigger) trigger->RegisterPlain({this, &KV_Sequence::Play});
}
void KV_Sequence::Unregister() {
    for (auto& trigger : eventTriggers)
        if (trigger) trigger->UnregisterPlain({this, &KV_Sequence::Play});
}
