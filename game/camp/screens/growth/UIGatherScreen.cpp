#include "game/camp/screens/growth/UIGatherScreen.h"
#include "engine/data/Registry.h"
#include "engine/data/Template.h"
#include "engine/ui/Label.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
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

/// Gathering from a single building also resets gatherScreenOpened, a moment later: stop that, since the flag now belongs to this window.
void UIGatherScreen::Show(const GatherScreenData& data) {
    Tween::KillAll(TheCamp().gatherScreenOpened.Get());
    Open();
    std::size_t count = data.CountKinds();
    UICampReward::Prepare(warmedRewards, count, *templateReward, *rewards);
    UICampReward::Fill(warmedRewards, 0, data);
    for (std::size_t i = 0; i < count; ++i) warmedRewards[i]->Show(secondsToOpen + float(i) * secondsBetweenCells);
    ShowExp(data.Exp);
}

/// Hidden at the camp's last level, where experience is of no use.
void UIGatherScreen::ShowExp(float exp) {
    expText->GetObject().GetParent()->SetActive(!TheCamp().campLevel->IsMaxed());
    expText->SetText("0");
    counting.Kill();
    counting = Tween::Count(this, 0.f, exp, 1, Clock::Real, [this](float shown) { expText->SetText(KV_KiloFormat::FormatNumberNoCase(std::floor(shown))); })
                   .SetEase(Ease::Linear).SetDelay(secondsToOpen);
}
