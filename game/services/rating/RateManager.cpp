/*
 * Asks for a rating at a break after a win at one of the chosen levels, and leads a good rating on
 * to the store's review. An ask leaves a saved mark that OnOpen deletes, so one that the player
 * never saw is repeated at the next start. Rate() closes the window and hands over to Thank(),
 * which waits for Review() before its message. Review() uses up what Prepare() fetched, and
 * DirectlyOpen() stands in when that fails.
 */
#include "game/services/rating/RateManager.h"
#include "engine/net/Http.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Sharing.h"
#include "game/core/RunBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(RateManager);

static constexpr const char* dueKey = "rateIsDue";  // saved, since the player may quit before the break in which he is asked

void RateManager::OnStart() {
    ratingStars->onChange.Register(this, &RateManager::OnStarRateChange);
    rateBT->SetupOnClick([this] { Rate(); });
    TheRun().onLevelWin->Register(this, &RateManager::CheckIfToShowRatePanel);
    Prepare();
    // The check after a win has already stored the level and would not ask for it again, so a mark
    // left by an earlier run is taken up here.
    if (Preferences::Plain().Has(dueKey)) LevelBreak::Ask(Occasion::Question, Moment::Break, {this, &UIWindow::Open});
}

// ---- when the window opens

void RateManager::CheckIfToShowRatePanel() {
    auto& stored = Preferences::Plain();
    auto& levels = ratingLevels->GetItems();
    int level = TheRun().Level();
    if (!ratingLevels->Contains(level)) return;
    if (stored.GetInt("lastLevelWhereShowedRate", -1) == level || stored.GetInt("showedRate") != 0) return;
    stored.SetInt("lastLevelWhereShowedRate", level);
    // Contains has just shown that the list isn't empty, so back() is valid. It is the last item,
    // not the highest, so the order of the list matters.
    if (level == levels.back()) {
        stored.SetInt("showedRate", 1);
        Log::Info("RATE:LIMIT ASKS: don't show rate anymore!!!");
    }
    stored.SetInt(dueKey, 1);
    LevelBreak::Ask(Occasion::Question, Moment::Break, {this, &UIWindow::Open});
}

// ---- the player's answer

void RateManager::OnOpen() {
    UIGenericWindow::OnOpen();
    Preferences::Plain().Delete(dueKey);
    ratingStars->SetValue(0, true);
}

void RateManager::OnStarRateChange(int stars) {
    rateBT->SetInteractable(stars > 0);
    for (int i = 0; i < int(starsImage.size()); ++i) {
        bool wasLit = starsImage[i]->IsActive(), isLit = i < stars;
        starsImage[i]->SetActive(isLit);
        // Going from 2 stars to 4 makes only pictures 2 and 3 grow, after 0.08 and 0.12 seconds;
        // those already lit stay still.
        if (isLit && !wasLit) Tween::Scale(*starsImage[i], 1, 0.25f, Clock::Real).SetFrom(Vector3(0.3f)).SetDelay(0.04f * float(i)).SetEase(Ease::OutBack);
    }
}

void RateManager::Rate() {
    if (closing.IsRunning()) return;  // once, however fast he taps
    // Stored before the review, so few stars or a failed review end the asking, too.
    Preferences::Plain().SetInt("showedRate", 1);
    Log::Info("RATE:USER IS RATING: don't show rate anymore!!!");
    bool isGood = ratingStars->GetValue() >= leastStarsForReview->GetValue();
    Log::Info("{}", isGood ? "show rate" : "low rate");
    closing = After(this, 0.3f, Clock::Real, [this, isGood] {  // the stars stay in view for a moment
        Close();
        Thank(isGood);
    });
}

/// Thanks the player after the store's review, which would hide the message.
Task<> RateManager::Thank(bool isGood) {
    if (isGood) co_await Review();
    UIWarnings::ShowWarn(thanks.Get());
}

// ---- the store's review

Task<> RateManager::Prepare() {
    try {
        reviewInformation = co_await Statics<ReviewService>().RequestReviewFlow();
    } catch (const ServiceFailure& error) {
        Log::Info("KV_RATE:{}", error.what());
    }
}

Task<> RateManager::Review() {
    Log::Info("KV_RATE:rate game");
    if (reviewInformation.empty()) co_await Prepare();
    if (reviewInformation.empty()) co_return DirectlyOpen();
    try {
        // The field is emptied before the launch, so another Review() has to fetch new information
        // first.
        co_await Statics<ReviewService>().LaunchReviewFlow(std::exchange(reviewInformation, ""));
    } catch (const ServiceFailure&) {
        DirectlyOpen();
    }
}

void RateManager::DirectlyOpen() {
    if (!storeAddress.empty()) OpenWebPage(fmt::format("{}/store/apps/details?id={}", storeAddress, Http::Escape(applicationId)));
}
