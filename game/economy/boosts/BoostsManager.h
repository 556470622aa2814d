// Loads the player's boosts and advances the running ones, on real time. They pause while an ad or a ServicePrompt, such as the
// store's question, covers the game.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class BoostSO;
class Speed2XBoost;

class BoostsManager : public Component {
public:
    std::vector<Ref<BoostSO>> boosts;
    Usual<Speed2XBoost> speed2XBoost;
    Usual<SharedStringEvent> onBoostStart, onBoostEnd;  // with BoostSO::BoostName
    int ignoreFrames = 5;                                   // frames not counted after the game returns to the foreground

    Event<Ref<BoostSO>> OnStartAnyBoost, OnCompleteAnyBoost;

    const std::vector<Ref<BoostSO>>& Boosts() const { return boosts; }
    int AmountActives() const { return int(boostActives.size()); }
    void SaveBoosts();

    FIELDS(BoostsManager, Component, boosts, speed2XBoost, onBoostStart, onBoostEnd, ignoreFrames)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnFocus(bool hasFocus) override { isFocused = hasFocus; framesSinceFocus = 0; }
    void OnPause(bool isPaused) override { if (isPaused) SaveBoosts(); }
    void OnQuit() override { SaveBoosts(); }
    void OnDestroy() override { SaveBoosts(); }

private:
    void OnStartBoost(const Ref<BoostSO>&);
    void OnCompletedBoost(const Ref<BoostSO>&);

    std::vector<Ref<BoostSO>> boostActives;
    int framesSinceFocus = 0;
    bool isFocused = true;
};
