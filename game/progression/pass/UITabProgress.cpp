/*
 * Draws one tall bar for the whole pass and scrolls to the level that matters next. OnCreate works
 * out the bar's height and its fill per point once; Redraw uses these on each pass event, and
 * enabling the page shows the rows before it scrolls.
 */
#include "game/progression/pass/UITabProgress.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/pass/UISurvivorPassLevel.h"

REGISTER(UITabProgress);

static constexpr float wayWidth = 52;

void UITabProgress::OnCreate() {
    auto& pass = *survivorPassManager;
    int steps = pass.MaxLevel() - 1;
    float totalHeight = initialHeight + amountHeightPerLevel * float(steps);
    bigBarBackground->SetSize({wayWidth, totalHeight});
    initialFill = initialHeight / totalHeight;
    // With 11 levels of 100 points and the default heights the bar is 3710.5 high: the first 300.5
    // are filled from the start, about 0.081, and each of the 1000 points adds about 0.00092. The
    // max keeps a pass with one level from dividing by zero.
    fillPerPoints = (1 - initialFill) / float(std::max(1, pass.PassPointsPerLevel() * steps));
    content->rowHeight = amountHeightPerLevel;
    for (auto* event : {&pass.OnNewDay, &pass.OnNewSeason, &pass.OnPurchasedPremium, &pass.OnEarnPoints, &pass.OnLevelUpgrade})
        event->Register(this, &UITabProgress::Redraw);
    infoPremiumButton->onClick.Register(this, [this] { if (!survivorPassManager->PremiumPass()) buyPremiumPass->Raise(); });
    Redraw();
}

void UITabProgress::OnEnable() {
    content->Show(survivorPassManager->MaxLevel(), [](int index, SceneObject& row) { row.Get<UISurvivorPassLevel>()->Setup(index + 1); });
    After(this, 0, Clock::Real, [this] { ScrollToNext(); });
}

void UITabProgress::Redraw() {
    bigBarProgress->SetFill(initialFill + fillPerPoints * survivorPassManager->TotalPoints());
    premiumLockIcon->SetActive(!survivorPassManager->PremiumPass());
}

// ---- where it opens

/// The first level that has a reward to claim or isn't reached. Premium rewards count only for players who own the premium pass.
int UITabProgress::GetNextLevel() const {
    auto& pass = *survivorPassManager;
    int level = 1;
    auto isDone = [&] {
        return pass.IsRewardClaimed(SP_MissionType::Free, level) && (!pass.PremiumPass() || pass.IsRewardClaimed(SP_MissionType::Premium, level));
    };
    while (level <= std::min(pass.Level(), pass.MaxLevel()) && isDone()) ++level;
    // Can be one past the last level, when all its rewards are claimed: ScrollToNext then goes to
    // the bottom.
    return level;
}

void UITabProgress::ScrollToNext() {
    int next = GetNextLevel();
    float hidden = scrollView->GetContentSize().y - scrollView->GetViewSize().y;
    float top = float(next - 2) * amountHeightPerLevel;  // the previous level stays in view: often the player's own
    if (next > survivorPassManager->MaxLevel()) top = hidden;
    // 1 is the top and 0 the bottom. Level 5 gives a top of 1023; with 2000 hidden that is about
    // 0.49. Level 1 gives -341, which the clamp turns into 0. If nothing is hidden, the division
    // is skipped.
    scrollView->SetVertical(hidden > 0 ? 1 - std::clamp(top / hidden, 0.f, 1.f) : 1);
}
