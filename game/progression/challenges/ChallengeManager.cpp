#include "game/progression/challenges/ChallengeManager.h"
#include "engine/data/Content.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "game/core/RunBoard.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"
#include "game/level/run/LevelConfiguration.h"
#include "game/progression/ProgressionBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/products/IAPItem.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/ReturnToBattle.h"

REGISTER(ChallengeManager);

static constexpr const char* begunKey = "Begun";  // saved while a challenge has begun and not ended

static ChallengePhase GetPhase() { return TheBattle().challengePhase->GetValue(); }

Event<ChallengeType, int>& ChallengeManager::OnWinChallenge() {
    struct Wins { Event<ChallengeType, int> event; };
    return Statics<Wins>().event;
}

int ChallengeManager::GetHighestDifficultyWon(ChallengeType type) {
    auto challenge = Instance()->configuration->Find(type);
    return challenge ? challenge->HiggerWon() : 0;
}

void ChallengeManager::EarnStoreKey(ChallengeType type, int amount) {
    if (auto challenge = Instance()->configuration->Find(type)) challenge->EarnStoreKey(amount);
}

static const ProductWay sellKeys(StoreTypeItem::ChallengeKey, [](const IAPItem& item, const Ref<IAPItemData>&) {
    for (auto& [name, type] : EnumNames<ChallengeType>())
        if (item.All || ChallengeType(type) == item.Challenge) ChallengeManager::EarnStoreKey(ChallengeType(type), item.Amount());
});

void ChallengeManager::EnterChallenge(const Ref<ChallengeConfiguration>& challenge, std::function<void()> afterCouponOrVideo) {
    if (GetPhase() == ChallengePhase::None) challenge->BuyEnter(std::move(afterCouponOrVideo));
}

std::string ChallengeManager::GetChallengeConfirmText(const ChallengeConfiguration& challenge) const {
    return configuration->TextConfirmPopup.Get(challenge.NameLocalized.Get());
}

// ---- at the start of the game

void ChallengeManager::OnFirstFrame() {
    TheBattle().challengeWin->Register(this, &ChallengeManager::Win);
    TheBattle().challengeLose->Register(this, &ChallengeManager::Lose);
    TheProgression().startChallenge->Register(this, &ChallengeManager::Begin);
    TheBattle().onPreLoadLevelEnvironment->Register(this, &ChallengeManager::OnPlaceReady);
    askToLeave->Register(this, &ChallengeManager::AskToLeave);
    PrepareChallenges();
    TheRun().afterLoadingLevel->Register(this, &ChallengeManager::OnLevel);
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) {
        for (auto& challenge : configuration->Challenges) challenge->CallPlayer(mark);
    });
}

void ChallengeManager::PrepareChallenges() {
    for (auto& challenge : configuration->Challenges) {
        challenge->DailyEarnKey();
        if (challenge->Save->Get(begunKey, false)) {  // the game ended during the challenge
            challenge->EarnKey();
            challenge->Save->Set(begunKey, false);
        }
        challenge->OnUseKey.Register(this, [this](const Ref<ChallengeConfiguration>& of) { OnUseKey.Raise(of); });
        challenge->OnEarnKey.Register(this, [this](const Ref<ChallengeConfiguration>& of, int amount) { OnEarnKey.Raise(of, amount); });
    }
}

/// With each level: returns the keys if a new day has begun during play, and ends a challenge once the road is loaded again.
void ChallengeManager::OnLevel() {
    for (auto& challenge : configuration->Challenges) challenge->DailyEarnKey();
    if (GetPhase() != ChallengePhase::Return) return;
    SetPhase(ChallengePhase::None);
    LevelBreak::Ask(Occasion::Greeting, Moment::Free, {this, &ChallengeManager::Reopen});
}

/// Ignores the first challenge's keys: players use them every day, and need no notification for them alone.
TimeSpan ChallengeManager::GetTimeToKeys() const {
    TimeSpan longest;
    for (std::size_t i = 1; i < configuration->Challenges.size(); ++i)
        if (auto& challenge = configuration->Challenges[i]; challenge->KeysUsed() > 0) longest = std::max(longest, challenge->TimeLeftToObtain());
    return longest;
}

/// Schedules a single notification, since all keys come back together.
void ChallengeManager::OnPause(bool isPaused) {
    if (isPaused) PushNotificationExtensions::LeaveNotice(challengeNotification, GetTimeToKeys());
}

// ---- into the battle

/// Also saves whether a challenge has begun: if the game ends before the challenge does, the game's next start gives the key back. Only
/// LevelEnd switches challengeMode off.
void ChallengeManager::SetPhase(ChallengePhase to) {
    TheBattle().challengePhase->SetValue(to);
    currentChallenge->Save->Set(begunKey, to == ChallengePhase::OnTheWay || to == ChallengePhase::Fight);
    if (to == ChallengePhase::Fight) TheBattle().challengeMode->SetValue(true);
}

/// Whether a challenge can't begin now: between two levels the restart would be refused, or undo the level just won, and a side
/// game would lose its windows.
static bool IsBusy() { return IsHeAt({Place::LevelEnd, Place::SideGame}); }

/// Called when the entry is paid. A video may end when the player is already in another challenge, between two levels or on the
/// train: then he gets a key instead.
void ChallengeManager::Begin(const Ref<ChallengeConfiguration>& challenge) {
    if (GetPhase() != ChallengePhase::None || IsBusy()) return challenge->EarnStoreKey(1);
    TheInterface().requestFadeIn->Raise(0.1f);
    currentChallenge = challenge;
    SetPhase(ChallengePhase::OnTheWay);
    TheBattle().loadLevelEnvironment->Raise(challenge->LevelConfiguration->Environment);
}

/// Begins the challenge's battle, now that its place is loaded. Until now the road's level went on, so that what the player won
/// there is neither undone nor counts for the challenge.
void ChallengeManager::OnPlaceReady() {
    if (GetPhase() != ChallengePhase::OnTheWay) return;
    if (IsBusy()) {
        SetPhase(ChallengePhase::None);
        return currentChallenge->EarnStoreKey(1);
    }
    Report("start");
    challengeDifficulty->SetValue(currentChallenge->ChallengeDifficulty());
    currentChallenge->InitializeStats();
    TheBattle().currentChallenge->SetValue(currentChallenge);
    SetPhase(ChallengePhase::Fight);
    onChallengeBegins->Raise();
    ReturnToBattle();
    TheRun().requestRestartLevel->Raise();
}

// ---- out of the battle

void ChallengeManager::AskToLeave() {
    if (TheBattle().challengeMode->GetValue())
        TheInterface().openConfirm->Raise({.Title = configuration->TextLeave.Get(),
                                        .Description = configuration->TextLeaveAbout.Get(),
                                        .PositiveButton = configuration->TextLeave.Get(),
                                        .NegativeButton = configuration->TextStay.Get(),
                                        .PositiveAction = [this] { GiveUp(); },
                                        .PositiveButtonColor = KV_SkeletalButton::ButtonColor::Red});
}

void ChallengeManager::GiveUp() {
    auto* hero = TheWorld().Find<PlayerController>();
    if (hero && TheBattle().challengeMode->GetValue()) hero->Die();  // he might dodge a blow, or be revived after it
}

void ChallengeManager::Win() {
    int difficulty = challengeDifficulty->GetValue();
    currentChallenge->PayWin();
    if (difficulty > currentChallenge->HiggerWon()) currentChallenge->Save->Set("HiggerWon", difficulty);
    currentChallenge->OnWinChallenge(difficulty);
    End("complete");
    OnWinChallenge().Raise(currentChallenge->Type, difficulty);
}

void ChallengeManager::Lose() {
    currentChallenge->EarnKey();  // whatever the entry cost
    End("fail");
}

void ChallengeManager::End(const char* how) {
    Report(how);
    SetPhase(ChallengePhase::Return);
    TheInterface().closeNavigation->Raise();
    TheRun().gameState->SetValue(KV_GameState::GameOver);
}

void ChallengeManager::Reopen() {
    challengeTab->RequestOpen();
    if (currentChallenge->GetState() != UIStateChallenge::Normal) TheProgression().onOpenChallengeMenuNoKeys->Raise();
}

void ChallengeManager::Report(const char* what) const {
    Statics<DesignEvents>().Design(fmt::format("challenge progression:{}:{}:{}", currentChallenge->Name, currentChallenge->ChallengeDifficulty(), what),
                                   TheRun().Level());
}
