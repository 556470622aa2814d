/*
 * Works out the time, price and progress of one node's training. Initialize() must supply times
 * and prices before they are asked for. Begin() stamps the start and End() moves on to the next
 * level; neither checks whether it may be called. Nothing counts down: progress is taken from the
 * start time whenever it is needed.
 */
#include "game/hero/training/HeroNodeTraining.h"
#include "engine/data/Registry.h"
#include "engine/object/Math.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/skills/PassiveSkills.h"
#include <charconv>

static float GetReduction(SkillType type) {
    auto skill = PassiveSkills::Find(type);
    return skill && skill->GlobalActive() ? skill->GetMultiplierDecreasePercentX() : 1;
}

template <class T>
static T AtLevel(const std::vector<T>& list, int level) {
    // The level is the number of finished trainings, so 0 gives the first entry, the one for the
    // next training. With three entries, level 5 gives the third.
    return list.empty() ? T{} : list[std::min(std::size_t(std::max(0, level)), list.size() - 1)];
}

void HeroNodeTraining::Initialize(const HeroTreeNode& node) {
    ID = node.id;
    timeToTraining = node.TrainingTime;
    foodCost = node.FoodCoast;
}

float HeroNodeTraining::GetTrainingTime() const {
    return AtLevel(timeToTraining, TrainedAmount).GetTotalMinutes() * GetReduction(SkillType::PS_TRA_TIM_RED);
}
int HeroNodeTraining::GetFoodCost() const {
    return Saturate<int>(float(AtLevel(foodCost, TrainedAmount)) * GetReduction(SkillType::PS_TRA_FOO_RED));
}

DateTime HeroNodeTraining::StartTrainingTime() const {
    DateTime start;
    // On unreadable text from_chars() leaves the ticks as they were, so Mend() then sees a start
    // at DateTime().
    std::from_chars(LongDateTime.data(), LongDateTime.data() + LongDateTime.size(), start.ticks);
    return start;
}

float HeroNodeTraining::GetPassedMinutes() const {
    // Removed minutes count as passed: 30 minutes after the start, with 15 removed, 45 are done.
    return float((InternetTimeHelper::TimeNow() - StartTrainingTime()).TotalMinutes()) + float(RemovedMinutes);
}
float HeroNodeTraining::RemainingTrainingTime() const { return std::max(0.f, GetTrainingTime() - GetPassedMinutes()); }
bool HeroNodeTraining::IsOver() const { return Training && GetPassedMinutes() > GetTrainingTime(); }

bool HeroNodeTraining::Mend() {
    DateTime start = StartTrainingTime();
    bool isStartWrong = Training && (start <= DateTime() || TimeHelper::GetPastTime(start) != start);
    // Training counts as 1 here: two levels finished and one running make three begun.
    int trained = std::max(0, TrainedAmount), begun = trained + Training, removed = std::max(0, RemovedMinutes), used = std::clamp(RVUsed, 0, mostReductions);
    if (!isStartWrong && trained == TrainedAmount && begun == AmountPurchased && removed == RemovedMinutes && used == RVUsed) return false;
    // Puts the start so far back that IsOver() holds.
    if (isStartWrong) LongDateTime = "0";
    TrainedAmount = trained;
    AmountPurchased = begun;
    RemovedMinutes = removed;
    RVUsed = used;
    return true;
}

void HeroNodeTraining::Begin() {
    RemovedMinutes = RVUsed = 0;
    LongDateTime = std::to_string(InternetTimeHelper::TimeNow().ticks);
    Training = true;
    ++AmountPurchased;
}

void HeroNodeTraining::End() {
    RemovedMinutes = RVUsed = 0;
    Training = EndsFree = false;
    ++TrainedAmount;
}
