/*
 * Carries interstitials and rewarded videos from request to ending, one at a time. A request
 * either begins at once or causes a load; a rewarded one then also waits in waitingPlacement.
 * Begin fills shown, the mediation's reports change it as long as they carry its ticket, and
 * Finish empties it, tells the outcome and lets the game go on. OnFrame gives up ads that never
 * reach the screen, so a requester isn't left without an answer.
 */
#include "game/ads/core/AdLifecycleManager.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/core/AdIds.h"
#include "game/ads/core/AdLog.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/save/KV_IDGenerator.h"
#include "game/ads/consent/KV_ConsentGate.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(AdLifecycleManager);

// The grace for a late reward is shorter than the delay of the loading sign, so waiting for it
// normally doesn't bring up the sign.
static constexpr double rewardGraceSeconds = 0.5, signSeconds = 0.7;
static constexpr std::size_t rememberedShows = 16;

static std::string NameOf(AdLoadScheduler::Format format) {
    return format == AdLoadScheduler::Format::Rewarded ? "video_rewarded" : "interstitial";
}

AdLifecycleManager::AdLifecycleManager() : scheduler({AdIds::BannerAdUnitId, AdIds::InterstitialAdUnitId, AdIds::RewardedVideoAdUnitId}) {}

void AdLifecycleManager::OnCreate() {
    for (Format format : {Format::Interstitial, Format::Rewarded}) {
        ListenToLoads(format);
        ListenToShows(format);
    }
    ListenToBanner();
}

void AdLifecycleManager::OnFirstFrame() {
    NativePresentationCoordinator::Instance()->AvailabilityChanged.Register(this, &AdLifecycleManager::UpdateBannerAvailability);
}

void AdLifecycleManager::Init(bool TCFFRegion) {
    // Only the first call counts; later ones are ignored, even with another region.
    if (std::exchange(initializationRequested, true)) return;
    auto& ads = Statics<AdMediation>();
    // Registered before Initialize, so that the report can't be missed.
    ads.OnInitialized.Register(this, [this] {
        isInitialized = true;
        Initialization_Completed.Raise();
    });
    ads.SetUserId(KV_IDGenerator::KV_ID());
    // Outside the region consent is given without a question; inside it nothing is set here.
    if (!TCFFRegion) ads.SetHasUserConsent(true);
    ads.Initialize();
}

void AdLifecycleManager::OnFrame() {
    UpdateBannerAvailability();
    WatchPatience();
    PumpLoads();
}

/// Ends a requested or running video, so that its requester hears of it.
void AdLifecycleManager::OnDestroy() {
    // Emptied before the event is raised, so a listener doesn't find the old request still
    // waiting. A running video is ended after it as cancelled, which raises videoFailed without a
    // warning to the player.
    if (!waitingPlacement.empty()) TheAds().videoFailed->Raise(std::exchange(waitingPlacement, {}));
    Finish("cancelled", nullptr);
    DestroyBannerAd();
    TraceLoads("destroy_owner");
}

// ---- showing an ad

bool AdLifecycleManager::CanShow(Format format) const {
    // Even a loaded ad is refused while the coordinator can't open anything, its format is off, or
    // consent doesn't allow ads.
    auto coordinator = NativePresentationCoordinator::Instance();
    return coordinator && coordinator->CanOpen() && scheduler.IsEnabled(format) && KV_ConsentGate::CanRequestAds();
}

// Has three outcomes: the video begins, it is rejected at once, or it waits for a load, with
// WatchPatience limiting the wait.
void AdLifecycleManager::ShowRewardAd(const std::string& placement) {
    if (!CanShow(Format::Rewarded)) return RejectRewardRequest(placement);
    if (IsRewardedVideoReady()) {
        if (!Begin(Format::Rewarded, placement)) RejectRewardRequest(placement);
        return;
    }
    AdLog::Debug("Show request -> RewardedAd -> FAILED : ad not ready");
    waitingPlacement = placement;
    QueueLoad(Format::Rewarded, AdLoadScheduler::Priority::Demand, "demand");
}

// Unlike a video, an interstitial never waits: the chance passes, and the load queued here serves
// a later request.
void AdLifecycleManager::ShowInterstitialAd(const std::string& placement) {
    if (!CanShow(Format::Interstitial)) return;
    if (IsInterstitialReady()) {
        Begin(Format::Interstitial, placement);
        return;
    }
    AdLog::Debug("Show request -> InterstitialAd -> FAILED : ad not ready");
    InterstitialNotReady.Invoke(placement);
    QueueLoad(Format::Interstitial, AdLoadScheduler::Priority::Demand, "demand");
}

// Returns false, with nothing changed, if the coordinator refuses a ticket. The ticket's id is
// given to the mediation in place of the placement, so that its reports can be matched to this
// very show.
bool AdLifecycleManager::Begin(Format format, const std::string& placement) {
    auto kind = format == Format::Rewarded ? NativePresentationKind::Rewarded : NativePresentationKind::Interstitial;
    auto ticket = NativePresentationCoordinator::Instance()->TryBegin(this, kind);
    if (!ticket) return false;
    scheduler.CancelPending(format);
    // Lets GameplayPlacement translate an id back into a placement after the show is over, for the
    // last 16 shows.
    recentPlacements.emplace_back(ticket->Id, placement);
    if (recentPlacements.size() > rememberedShows) recentPlacements.pop_front();
    // Must be set before the mediation is told to show, because its callbacks look here.
    shown = {format, ticket, placement};
    timeAtAdStart = Time::Unscaled();
    unseenSeconds = 0;
    TheAds().fullScreenAdActive->SetValue(true);
    if (auto policy = AdsHelper::Instance()) policy->PauseGame(true);
    FullScreenAdStart.Invoke(NameOf(format));
    auto& ads = Statics<AdMediation>();
    if (format == Format::Rewarded) ads.ShowRewarded(scheduler.GetUnit(format), ticket->Id);
    else ads.ShowInterstitial(scheduler.GetUnit(format), ticket->Id);
    return true;
}

// Counts unscaled time, so pausing the game doesn't shorten the result: 12.5 seconds give 12500.
int AdLifecycleManager::AdDurationInMilliseconds() const { return int(std::lrint((Time::Unscaled() - timeAtAdStart) * 1000)); }

// ---- what the mediation reports about the shown ad

bool AdLifecycleManager::Matches(const AdRecordRef& record) const {
    return shown && record && record->placement == shown->Ticket->Id;
}

void AdLifecycleManager::ListenToShows(Format format) {
    AdCallbacks& says = CallbacksOf(format);
    says.Displayed.Register(this, [this](auto&, const AdRecordRef& record) {
        if (!Matches(record)) return;
        shown->Displayed = true;
        NativePresentationCoordinator::Instance()->MarkPresented(shown->Ticket);
    });
    says.DisplayFailed.Register(this, [this](auto&, auto&, const AdRecordRef& record) { if (Matches(record)) Finish("failed_display", record); });
    says.Hidden.Register(this, [this](auto&, const AdRecordRef& record) { if (Matches(record)) Hide(record); });
    // Only noted here; the award itself is given in Finish, once the video has ended.
    says.RewardReceived.Register(this, [this](auto&, const AdRecordRef& record) { if (Matches(record)) shown->RewardReceived = true; });
}

/// The mediation may report the reward a moment after the video has gone. Waits for it before the video counts as closed early.
void AdLifecycleManager::Hide(const AdRecordRef& record) {
    if (std::exchange(shown->Hidden, true)) return;
    // Reads RewardReceived when it runs, not when it is made. A reward that arrives during the
    // grace thus turns the ending from quit into done. Finish kills the timer, so this never runs
    // after shown is emptied.
    auto finish = [this, record] { Finish(shown->format == Format::Interstitial || shown->RewardReceived ? "done" : "quit", record); };
    if (shown->format == Format::Interstitial || shown->RewardReceived) return finish();
    rewardGrace = After(this, rewardGraceSeconds, Clock::Real, finish);
}

void AdLifecycleManager::Finish(std::string ending, const AdRecordRef& record) {
    if (!shown) return;
    // Emptied before anybody is told, so a second ending of the same show returns above and
    // nothing is awarded twice.
    AdPresentation over = *std::exchange(shown, std::nullopt);
    rewardGrace.Kill();
    int duration = AdDurationInMilliseconds();
    // The outcome is told while the game is still paused and fullScreenAdActive is still true;
    // both are released only afterwards.
    TellEnding(over, ending);
    auto policy = AdsHelper::Instance();
    // A rewarded video watched to the end starts the interstitials' cool-down too.
    if (policy && ending == "done") policy->StartInterstitialCoolDown();
    FullScreenAdOver.Raise(NameOf(over.format), duration, ending, record);
    if (policy) policy->PauseGame(false);
    TheAds().fullScreenAdActive->SetValue(false);
    if (auto coordinator = NativePresentationCoordinator::Instance()) coordinator->Complete(over.Ticket);
    Reload(over.format, over.format == Format::Interstitial && ending == "done" ? 3 : 0);
}

/// The event that gives the award comes before the calls that content has wired.
void AdLifecycleManager::TellEnding(const AdPresentation& over, const std::string& ending) {
    if (over.format == Format::Interstitial) {
        if (ending == "done") InterstitialClosed.Raise();
    } else if (ending == "done") {
        TheAds().videoWatched->Raise(over.Placement);
        RewardUser.Invoke(over.Placement);
    } else {
        // Any other ending, such as cancelled, gets an empty text, so videoFailed is raised but no
        // warning appears.
        Fail(over.Placement, ending == "quit" ? closedEarlyText : ending == "failed_display" ? noVideoText : LocalizedString());
        if (ending == "quit") RewardSkipped.Invoke(over.Placement);
        if (ending == "failed_display") RewardedVideoFailedToDisplay.Invoke(over.Placement);
    }
}

void AdLifecycleManager::RejectRewardRequest(const std::string& placement) {
    // A repeated request for the placement that is running now is dropped in silence, since that
    // show will report its own ending. A failure raised here would reach its requester too early.
    if (!shown || shown->Placement != placement) Fail(placement, noVideoText);
}

void AdLifecycleManager::Fail(const std::string& placement, const LocalizedString& why) {
    TheAds().videoFailed->Raise(placement);
    if (!why.IsEmpty()) UIWarnings::ShowWarn(why.Get());
}

// ---- ads that fail or never come

/// Gives up an ad that was requested but isn't on the screen after patienceSeconds, and shows the loading sign meanwhile.
void AdLifecycleManager::WatchPatience() {
    // Covers both a video still loading and an ad that was begun but isn't on the screen.
    bool isWaiting = !waitingPlacement.empty() || (shown && !Statics<AdMediation>().IsOnScreen());
    unseenSeconds = isWaiting ? unseenSeconds + double(Time::UnscaledDelta()) : 0;
    bool needsSign = unseenSeconds > signSeconds;
    // Raised only when the state changes, not in each frame.
    if (std::exchange(isSignShown, needsSign) != needsSign) RaiseIfSet(needsSign ? TheInterface().showLoading : TheInterface().hideLoading);
    if (unseenSeconds > double(patienceSeconds)) GiveUp();
}

// Called only while something waits or is shown, so shown may be used below. A waiting request
// goes first; the counter restarts, so a shown ad gets its full patience again.
void AdLifecycleManager::GiveUp() {
    unseenSeconds = 0;
    if (!waitingPlacement.empty()) {
        std::string placement = std::exchange(waitingPlacement, {});
        RewardedVideoNotReady.Invoke(placement);
        return RejectRewardRequest(placement);
    }
    Statics<AdMediation>().Withdraw();
    // An ad that never appeared counts as failed. One that did is judged as in Hide: an
    // interstitial or a video with its reward is done, another video was quit.
    Finish(!shown->Displayed ? "failed_display" : shown->RewardReceived || shown->format == Format::Interstitial ? "done" : "quit", nullptr);
}

// Prefers the remembered name. An unknown id that starts with the prefix gives an empty text, and
// any other placement is returned as it stands.
std::string AdLifecycleManager::GameplayPlacement(const AdRecordRef& record) const {
    if (!record) return "";
    for (auto& [ticket, placement] : recentPlacements) if (ticket == record->placement) return placement;
    return record->placement.starts_with("zol_") ? "" : record->placement;
}
