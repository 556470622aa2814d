/*
 * Runs the season pass window. Opening it sets level, points, bar and remaining time at once; pass
 * events that come later move the bar and the point count smoothly from what is shown at that
 * moment. The level and points on display are kept for this, with a flag that turns further
 * updates away while a level-up is played. Two page buttons swap the contents and slide the
 * figures in and out. Motion uses the real clock, since the window asks for the game to be paused.
 */
#include "game/progression/pass/UISurvivosPass.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Toggle.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/registry/AssetsBox.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/ui/render/StillPicture.h"

REGISTER(UISurvivosPass);

static constexpr float barSeconds = 0.3f;

void UISurvivosPass::OnCreate() {
    UIWindow::OnCreate();
    auto& pass = *survivorPassManager;
    tabProgressButton->onClick.Register(this, &UISurvivosPass::ChangeToProgress);
    tabMissionsButton->onClick.Register(this, &UISurvivosPass::ChangeToMission);
    pass.OnPurchasedPremium.Register(this, &UISurvivosPass::ShowPremiumButton);
    pass.OnNewSeason.Register(this, &UISurvivosPass::ShowPremiumButton);
    for (auto* event : {&pass.OnNewDay, &pass.OnNewSeason}) event->Register(this, &UISurvivosPass::UpdateBarProgress);
    TheProgression().passPointArrived->Register(this, &UISurvivosPass::UpdateBarProgress);
    oldPoints = pass.TotalPoints();
}

void UISurvivosPass::RequestShow() {
    TheProgression().passOpened->Raise();
    Open();
}

/// Handlers needn't be removed: they end with the window.
void UISurvivosPass::RequestClose() {
    if (IsOpen()) Close();
}

void UISurvivosPass::OnOpen() {
    cont = 0;
    ShowPremiumButton();
    ShowTimeLeft();
    premiumAbout->SetLocalized("pass.BuyAbout"_text, survivorPassManager->amountPremiumMissions);
    ForceUpdateProgress();
    if (stageProgress) StillPicture::Show(*characterProgress, stageProgress);
    if (stageMission) StillPicture::Show(*characterMission, stageMission);
    // ShowTab is called directly below: ChangeTab returns at once if this page is already the
    // chosen one, and the figures would not be put in place.
    inTabProgress = true;
    ShowTab();
    AssetsBox::i()->offerTracker->SendIAPShow("popup_survivor_pass", "pack", "popup", "premium_pass");
}

void UISurvivosPass::OnClose() {
    AssetsBox::i()->offerTracker->SendIAPClose("popup_survivor_pass", "pack", "popup", "premium_pass", cont);
}

void UISurvivosPass::OnFrame() {
    if (!IsOpen()) return;
    // Unscaled, so the seconds reported on closing also run while the game is paused.
    cont += Time::UnscaledDelta();
    if (refresh.IsDue()) ShowTimeLeft();
}

void UISurvivosPass::ShowTimeLeft() {
    // A season that is already over shows zero rather than a negative time.
    TimeSpan left = std::max(survivorPassManager->TimeLeftEndSession(), TimeSpan());
    endText->SetText("pass.Ends"_text.Get(GameBoxHelper::TimeText(left)));
}

void UISurvivosPass::ShowPremiumButton() { premiumPassButton->SetActive(!survivorPassManager->PremiumPass()); }

// ---- the bar

float UISurvivosPass::GetShare() const { return survivorPassManager->Points() / float(survivorPassManager->PassPointsPerLevel()); }

void UISurvivosPass::ShowLevels() {
    shownLevel = survivorPassManager->Level();
    currentLevelText->SetText(std::to_string(shownLevel));
    nextLevelText->SetText(std::to_string(shownLevel + 1));
}

void UISurvivosPass::ShowPoints(float total) {
    oldPoints = total;
    pointsProgressText->SetText(fmt::format("{}/{}", int(total), int(survivorPassManager->PointsNextLevel())));
}

void UISurvivosPass::StopCounting() {
    barTween.Kill();
    textTween.Kill();
}

void UISurvivosPass::ForceUpdateProgress() {
    StopCounting();
    // If this stayed true from a level-up cut short, UpdateBarProgress would return at once on
    // each event.
    levelUpAnimation = false;
    ShowLevels();
    ShowPoints(survivorPassManager->TotalPoints());
    barPointsProgress->SetFill(GetShare());
}

/// Moves the bar to the current points. On a new level it first fills up, then begins anew.
void UISurvivosPass::UpdateBarProgress() {
    // A closed window needs no motion, since OnOpen sets everything anew. A running level-up is
    // left alone, and OnFullBar then reads the latest share itself.
    if (levelUpAnimation || !IsOpen()) return;
    StopCounting();
    // ShowPoints stores each number it shows, so a count cut off at 130 on its way to 150 goes on
    // from 130 when the total becomes 180.
    textTween = Tween::Count(this, oldPoints, survivorPassManager->TotalPoints(), barSeconds, Clock::Real, [this](float shown) { ShowPoints(shown); });
    // The second test catches a share that fell although the level number is the same, as a new
    // season can bring; the small margin absorbs rounding. From a fill of 0.8 to a share of 0.25
    // the bar runs to 1, then from 0 to 0.25.
    levelUpAnimation = survivorPassManager->Level() != shownLevel || barPointsProgress->GetFill() > GetShare() + 0.001f;
    barTween = ElementTween::Fill(*barPointsProgress, levelUpAnimation ? 1 : GetShare(), barSeconds, Clock::Real);
    if (levelUpAnimation) barTween.OnComplete(this, &UISurvivosPass::OnFullBar);
    else ShowLevels();
}

// Second half of a level-up. The level labels change only now, with the bar full, and several
// levels gained at once still make a single fill.
void UISurvivosPass::OnFullBar() {
    KV_AudioHelper::Play(SFX_OnLevelUpgrade);
    ShowLevels();
    levelUpAnimation = false;
    barPointsProgress->SetFill(0);
    barTween = ElementTween::Fill(*barPointsProgress, GetShare(), barSeconds, Clock::Real);
}

// ---- its pages

void UISurvivosPass::ChangeTab(bool toProgress) {
    if (inTabProgress == toProgress) return;
    KV_AudioHelper::Play(SFX_TabSwitch);
    inTabProgress = toProgress;
    ShowTab();
}

void UISurvivosPass::ShowTab() {
    tabProgress->SetSilently(inTabProgress);
    tabMissions->SetSilently(!inTabProgress);
    contentProgress->SetActive(inTabProgress);
    contentMissions->SetActive(!inTabProgress);
    auto slide = [](Picture& figure, float to, bool isComing) {
        // Ends a slide still under way, so that quick switching doesn't leave two tweens pulling
        // the figure's x at once.
        Tween::KillAll(&figure.GetObject());
        ElementTween::Slide(*Element::Of(figure.GetObject()), {to, 0}, isComing ? 0.35f : 0.15f, Clock::Real)
            .SetAxes(Axes::X).SetEase(isComing ? Ease::OutBounce : Ease::InBack);
    };
    slide(*characterProgress, inTabProgress ? posCharOpenProgress : posCharCloseProgress, inTabProgress);
    slide(*characterMission, inTabProgress ? posCharCloseMission : posCharOpenMission, !inTabProgress);
}
