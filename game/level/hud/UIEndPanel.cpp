#include "game/level/hud/UIEndPanel.h"
#include "engine/data/Registry.h"
#include "engine/services/Prompts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/level/BattleBoard.h"
#include "game/level/hud/UIBoughtFactor.h"
#include "game/level/hud/UIMultiplierButton.h"
#include "game/level/run/LevelMultiplierManager.h"

REGISTER(UIEndPanel);

static constexpr int awardDrops = 5;

void UIEndPanel::OnFirstFrame() {
    levelMultiplierManager->Initialize();
    TheRun().onLevelWin->Register(this, &UIEndPanel::OpenWin);
    hideWinPanel->Register(this, &UIEndPanel::RequestNewLevel);
    TheRun().beforeLoadingLevel->Register(this, &UIEndPanel::GiveWay);
    levelMultiplierManager->OnMultiplied.Register(this, &UIEndPanel::OnPurchaseLevelMultiplier);
    auto goOn = [this] { if (!multiplierButton->offer.IsWatching()) RequestNewLevel(); };  // or its video loads for nothing
    if (nextButton) nextButton->onClick.Register(this, goOn);
}

// ---- the award

OwedAward& UIEndPanel::Award() const { return *levelMultiplierManager->Award(); }

float UIEndPanel::BaseAward() const {
    bool hasBonus = PS_BSS_KLL_ING_BON && PS_BSS_KLL_ING_BON->Active();
    return TheBattle().levelAward->GetValue().Value + (hasBonus ? PS_BSS_KLL_ING_BON->X() : 0);
}

void UIEndPanel::ShowAward(double value) { if (awardText) awardText->SetText(KV_KiloFormat::FormatNumber(value, false)); }

std::string UIEndPanel::AwardText(double factor) const {
    return GameBoxHelper::GetEmoji(TheBattle().levelAward->GetValue().Currency) + KV_KiloFormat::FormatNumber(Award().GetPlain() * factor, false);
}

/// Closes the award, and lets coins fly to the wallet, which has the money already.
void UIEndPanel::Settle() {
    if (!Award().IsOpen()) return;
    Award().Close();
    levelMultiplierManager->SetWatchedLevelMultiplier(false);
    auto wallet = GameBoxHelper::GetCurrency(TheBattle().levelAward->GetValue().Currency);
    if (wallet) wallet->EarnInDrops(0, awardDrops, awardText ? awardText->GetObject().GetPosition() : Vector3(0));
}

// ---- opening

void UIEndPanel::OpenWin() {
    isLeaving = false;
    secondsToStay = 0;
    StopRoutine(counting);  // of the last level, whose panel the player has left early
    levelMultiplierManager->PayWin(TheBattle().levelAward->GetValue().Currency, BaseAward());
    if (levelText) levelText->SetLocalized(LOC_Level, TheRun().Level());
    if (awardIcon) awardIcon->SetIcon(std::string(EnumName(TheBattle().levelAward->GetValue().Currency)));
    ShowAward(Award().GetPlain());
    ShowMultiplierButton(CanUseMultiplierButton());
    if (awardToTake) awardToTake->SetText(AwardText(1));
    multiplierButton->SetAward([this](int multiplier) { return AwardText(multiplier); });
    multiplierButton->ResetDefault();
    boughtFactor->Prepare();
    After(this, delayWinPanel, Clock::Real, [this] { ShowWin(); });
}

void UIEndPanel::ShowWin() {
    if (isLeaving) return;
    panelWin->SetActive(true);
    HideOffer();
    if (nextButton) nextButton->GetObject().SetActive(!Award().IsMultiplied());
    if (Award().IsMultiplied()) {
        ShowMultiplierButton(false);
        counting = StartRoutine(CountUp(2));
    } else if (levelMultiplierManager->CanOffer()) {
        offerLevelMultiplier = true;
        After(this, 0.8f, Clock::Real, [this] { if (offerLevelMultiplier) levelMultiplierPanel->PopIn(); });
    }
    winOpenAnimation->Play();
}

bool UIEndPanel::CanUseMultiplierButton() const {
    return TheRun().Level() >= startCanMultiply && multiplierButton->offer.CanTake();
}
void UIEndPanel::ShowMultiplierButton(bool isShown) { multiplierButton->GetObject().SetActive(isShown); }

void UIEndPanel::HideOffer() {
    offerLevelMultiplier = false;
    levelMultiplierPanel->GetObject().SetActive(false);
}

void UIEndPanel::EndAimation() {
    if (isLeaving || Award().IsMultiplied()) return;
    bool canMultiply = CanUseMultiplierButton();
    ShowMultiplierButton(canMultiply);
    if (canMultiply)  // with another offer beside it the player has more time
        return multiplierButton->Init(offerLevelMultiplier ? 3 : 1, levelMultiplierManager->Award(), [this] { OnMultiplied(); }, [this] { RequestNewLevel(); });
    if (!TheBattle().stopEndPanel->GetValue()) secondsToStay = timeToNextLevel;
}

// ---- multiplied

/// The player has multiplied the award for a coupon or a video.
void UIEndPanel::OnMultiplied() {
    ShowAward(Award().GetPaid());
    if (awardToTake) awardToTake->SetText(AwardText(Award().GetFactor()));
    Settle();
    levelMultiplierManager->SetWatchedLevelMultiplier(true);
    secondsToStay = 1.5f;
}

/// A purchase has multiplied the award. If the panel hasn't opened yet, ShowWin() will show it.
void UIEndPanel::OnPurchaseLevelMultiplier() {
    if (isLeaving || !panelWin->IsActive()) return;
    secondsToStay = 0;
    multiplierButton->StopAnimation();
    HideOffer();
    ShowMultiplierButton(false);
    if (nextButton) nextButton->GetObject().SetActive(false);  // it shows the plain award
    StopRoutine(counting);
    counting = StartRoutine(CountUp(0.1f));
}

/// Counts up the bought factor, but not beneath a video, which may add a factor of its own.
Routine UIEndPanel::CountUp(float delay) {
    co_await Seconds{delay};
    co_await Until([this] { return !multiplierButton->offer.IsWatching(); });
    co_await boughtFactor->CountUp();
    co_await Seconds{2};
    boughtFactor->sign->PopOut();
    RequestNewLevel();
}

// ---- leaving

void UIEndPanel::OnFrame() {
    if (secondsToStay > 0 && (secondsToStay -= ServicePrompts::GetTimeToAct()) <= 0) RequestNewLevel();
}

void UIEndPanel::Leave() {
    Settle();
    multiplierButton->StopAnimation();
    HideOffer();
}

void UIEndPanel::RequestNewLevel() {
    if (std::exchange(isLeaving, true)) return;
    Leave();
    winCloseAnimation->Play();
    TheRun().requestNextLevel->Raise();
}

/// Closes the panel when another level begins before anybody has left it.
void UIEndPanel::GiveWay() {
    if (std::exchange(isLeaving, true)) return;
    Leave();
    panelWin->SetActive(false);
}
