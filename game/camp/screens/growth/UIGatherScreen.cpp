#include "game/camp/screens/growth/UIGatherScreen.h"
#include "engine/data/Registry.h"
#include "engine/data/Template.h"
#include "engine/ui/Label.h"
#include "game/camp/screens/growth/UICampReward.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIGatherScreen);

static constexpr float secondsToOpen = 0.25f, secondsBetweenCells = 0.1f;

void UIGatherScreen::OnFirstFrame() {
    UICampWindow::OnFirstFrame();
    collectButton->SetupOnClick([this] { Close(); });
    openGatherScreen->Register(this, &UIGatherScreen::Show);
}

void UIGatherScreen::Show(const GatherScreenData& data) {
    Open();
    std::size_t count = ConfigureRewards(data);
    for (std::size_t i = 0; i < count; ++i) warmedRewards[i]->Show(secondsToOpen + float(i) * secondsBetweenCells);
    ShowExp(data.Exp);
}

/// Supplies come first.
std::size_t UIGatherScreen::ConfigureRewards(const GatherScreenData& data) {
    std::size_t count = data.Resources.entries.size() + (data.Supplies > 0), next = 0;
    UICampReward::Prepare(warmedRewards, count, *templateReward, *rewards);
    if (data.Supplies > 0) warmedRewards[next++]->SetupSupplies(float(data.Supplies));
    for (auto& [currency, amount] : data.Resources.entries) warmedRewards[next++]->Setup(currency, amount);
    return count;
}

void UIGatherScreen::ShowExp(float exp) {
    expText->SetText("0");
    counting.Kill();
    counting = Tween::Count(this, 0.f, exp, 1, Clock::Real, [this](float shown) { expText->SetText(KV_KiloFormat::FormatNumberNoCase(std::floor(shown))); })
                   .SetEase(Ease::Linear).SetDelay(secondsToOpen);
}
