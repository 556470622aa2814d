/*
 * Runs the slot machine's window, while the manager keeps the tokens and the pending reward. A
 * press on the button or lever leads to OnClickSpin(), where TrySpin() settles the outcome before
 * any reel moves; Spinning() then only acts it out and ends in ShowResult(). The flag isSpinning
 * hides the already known prize until then. UpdateVisual() derives the buttons and texts from the
 * manager and this flag, so it has to run after either changes. Closing stops the routine and
 * collects.
 */
#include "game/sidegames/slots/UIPopupSlotMachine.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/motion/Skeleton.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/time/DayText.h"
#include "game/facade/GameBoxHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SM_Reward.h"
#include "game/sidegames/slots/SlotMachineAnalytics.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/sidegames/slots/UISlotReel.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIPopupSlotMachine);

// In seconds of real time. With three reels, they start at 0.4, 0.5 and 0.6 after the press, and
// are told to stop at 1.4, 2.1 and 2.8, since the wait of 0.1 also follows the last start.
static constexpr float timeToSound = 0.2f, timeToStart = 0.4f, timeBetweenReels = 0.1f, timeToRun = 0.7f, timeToShowResult = 0.5f;
static constexpr const char *dark = "ashBar", *green = "mossBar", *gold = "emberBar";

void UIPopupSlotMachine::OnStart() {
    spinButton->SetupOnClick([this] { OnClickSpin(); });
    collectButton->SetupOnClick([this] { Collect(); });
    lever->onPress.Register(this, &UIPopupSlotMachine::OnPressLever);  // pulling the lever down isn't a click
    TheSidegames().slotMachine->OnChange.Register(this, &UIPopupSlotMachine::UpdateVisual);
    openSlotsFrom->Register(this, &UIPopupSlotMachine::RequestShow);
}

void UIPopupSlotMachine::RequestShow(const std::string& placement) {
    // Leaves the placement alone if the window is already open; otherwise the name would linger
    // and be reported for a later opening.
    if (IsOpen()) return;
    openPlacement = placement;
    Open();
}

void UIPopupSlotMachine::OnOpen() {
    UIGenericWindow::OnOpen();
    std::vector<std::string> icons;
    // The reels show the jackpot icons of the eligible rewards, the same set from which
    // ChooseLast() picks.
    for (auto* reward : TheSidegames().slotMachine->GetEligibleRewards()) icons.push_back(reward->jackpotReward.GetIcon());
    for (auto& reel : slots) reel->Fill(icons);
    Light(dark);
    UpdateVisual();
    KV_AlertManager::RemoveAlert(SlotMachineManagerSO::buttonAlert);
    // The exchange uses up the placement and puts the main button back, so an opening that doesn't
    // pass through RequestShow() is reported as "main_button".
    SlotMachineAnalytics::OnShowPopupSlotMachine(*TheSidegames().slotMachine, std::exchange(openPlacement, mainButton));
}

void UIPopupSlotMachine::OnClose() {
    UIGenericWindow::OnClose();
    // Has to come before Collect(): a routine left running would go on to ShowResult(), which
    // reads the pending reward.
    StopRoutine(spinRoutine);
    isSpinning = false;
    // A win that was never revealed is collected too, from the last reel's place, as the prize's
    // icon may not be showing yet.
    TheSidegames().slotMachine->Collect(slots.back()->GetObject().GetPosition());
}

void UIPopupSlotMachine::OnFrame() {
    CloseIfUnused();
    // The interval is asked only while the window is open. When it is due, the countdown is
    // refreshed, or the window closes because the event has ended.
    if (!IsOpen() || !contUpdate.IsDue()) return;
    if (TheSidegames().slotMachine->IsActiveNow()) UpdateVisual();
    else Close();
}

std::string UIPopupSlotMachine::DescribeEnd() {
    auto& machine = *TheSidegames().slotMachine;
    return "slots.Ends"_text.Get(GameBoxHelper::TimeText(machine.GetRemainingEventTime()), DayText(machine.GetEventEndDateTime()));
}

void UIPopupSlotMachine::UpdateVisual() {
    // The manager's OnChange also arrives while the window is closed, when there is nothing to
    // draw; OnOpen() catches up.
    if (!IsOpen()) return;
    auto& manager = *TheSidegames().slotMachine;
    // The reward is pending from the start of the spin, so without the second condition the prize
    // would appear before the reels stop.
    bool hasWon = manager.PendingReward() && !isSpinning;
    amountTokenText->SetText(std::to_string(manager.Tokens()));
    eventEndText->SetText(DescribeEnd());
    prize->SetActive(hasWon);
    collectButton->SetActive(hasWon);
    spinButton->SetActive(!hasWon);
    spinButton->SetInteractable(!isSpinning);
    // Spinning counts as being able to spin, so that paying the last token doesn't turn the title
    // into the offer of more tokens while the reels still run.
    bool canSpin = manager.Tokens() > 0 || isSpinning;
    spinButton->UpdateTitleText(canSpin ? "wheel.Spin"_text.Get() : "slots.More"_text.Get());
    moreButton->SetVisible(canSpin || hasWon);  // otherwise both buttons would offer more tokens
}

void UIPopupSlotMachine::OnClickSpin() {
    if (isSpinning) return;
    // Without tokens the same button leads to the window that offers more.
    if (TheSidegames().slotMachine->Tokens() <= 0) return openTokens->Raise();
    // False if the manager refuses, and then no routine starts. The flag changes only after
    // TrySpin() has returned, so a change announced during the call is drawn with the old flag,
    // and the update below corrects it.
    isSpinning = TheSidegames().slotMachine->TrySpin();
    if (isSpinning) spinRoutine = StartRoutine(Spinning());
    UpdateVisual();
}

void UIPopupSlotMachine::OnPressLever() {
    // UpdateVisual() activates the prize only when a win is waiting and nothing spins. A pull
    // during a spin therefore goes to OnClickSpin(), which ignores it.
    if (prize->IsActive()) Collect();
    else OnClickSpin();
}

void UIPopupSlotMachine::Collect() {
    TheSidegames().slotMachine->Collect(iconReward->GetObject().GetPosition());
    Light(dark);
    UpdateVisual();
}

Routine UIPopupSlotMachine::Spinning() {
    // Needs a pending reward, which is why the routine starts only after TrySpin() succeeded. The
    // icon is copied, to be used across the waits below.
    std::string won = TheSidegames().slotMachine->PendingReward()->jackpotReward.GetIcon();
    leverMotion->Play("Pull");
    co_await RealSeconds{timeToSound};  // by now the lever is down
    KV_AudioHelper::Play(SFX_TokenInsert);
    KV_AudioHelper::Play(SFX_LeverPull);
    co_await RealSeconds{timeToStart - timeToSound};
    for (auto& reel : slots) {
        reel->Spin();
        co_await RealSeconds{timeBetweenReels};
    }
    // The reels stop one after another, from the first to the last, so the last one decides
    // between jackpot and consolation.
    for (auto& reel : slots) {
        co_await RealSeconds{timeToRun};
        // Comparing addresses finds the last reel. Without a jackpot the reels show A, A and then
        // something other than A; with one they show A, A, A.
        reel->Stop(&reel == &slots.back() && !TheSidegames().slotMachine->IsJackpot() ? ChooseLast(won) : won);
    }
    // Stop() only announces the picture, and the reel runs on until it is in the middle. Waiting
    // for all of them keeps the result from showing too early.
    co_await Until([this] { return std::ranges::none_of(slots, [](auto& reel) { return reel->IsSpinning(); }); });
    co_await RealSeconds{timeToShowResult};
    ShowResult();
}

/// The last reel's picture when there is no jackpot: any other than the two before.
std::string UIPopupSlotMachine::ChooseLast(const std::string& won) const {
    std::vector<std::string> others;
    for (auto* reward : TheSidegames().slotMachine->GetEligibleRewards())
        if (reward->jackpotReward.GetIcon() != won) others.push_back(reward->jackpotReward.GetIcon());
    // If no other icon exists, the winning one has to do, and the reels look like a jackpot
    // although the smaller prize is paid.
    return others.empty() ? won : Random::Pick(others);
}

void UIPopupSlotMachine::ShowResult() {
    bool isJackpot = TheSidegames().slotMachine->IsJackpot();
    const Reward& reward = TheSidegames().slotMachine->PendingReward()->GetReward(isJackpot);
    // Cleared before UpdateVisual() below, which would otherwise keep the prize hidden.
    isSpinning = false;
    KV_AudioHelper::Play(isJackpot ? SFX_JackpotReveal : SFX_TwoThirdsReveal);
    Light(isJackpot ? gold : green);
    iconReward->SetIcon(reward.GetIcon());
    amountReward->SetText(reward.GetAmountText("×"));
    resultText->SetText(isJackpot ? "slots.Jackpot"_text.Get() : "slots.Two"_text.Get());
    UpdateVisual();
    // Starts at half size and grows to full size in 0.3 seconds, going slightly beyond it on the
    // way.
    prize->SetLocalScale(Vector3(0.5f));
    Tween::Scale(*prize, 1, 0.3f, Clock::Real).SetEase(Ease::OutBack);
}

void UIPopupSlotMachine::Light(const char* surface) { for (auto& lamp : slotsResult) lamp->SetSurface(surface); }
