/*
 * Lists the camp's levels in a window, each row drawn from CampLevel. Opening sets the text for
 * the whole bonus, then hands over to ScrollToLevel through a timer of zero seconds. The rows are
 * created on the first opening and refreshed on later ones, so their look follows the level
 * reached by then.
 */
#include "game/camp/screens/growth/UICampRewards.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RowList.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/rewards/Worth.h"

REGISTER(UICampPanelReward);
REGISTER(UICampRewards);

void UICampPanelReward::Setup(int level) {
    auto& camp = *TheCamp().campLevel;
    int reached = camp.GetLevel();
    const Reward& reward = camp.GetRewardLevel(level);
    levelText->SetText(std::to_string(level));
    bonusText->SetText("+" + camp.GetProductionBonusText(level));
    amountText->SetText(reached < level ? KV_KiloFormat::FormatNumber(Worth::Today(reward)) : "");
    iconReward->SetIcon(reward.GetIcon());
    check->SetActive(reached >= level);
    current->SetActive(reached == level);
    // With level 5 reached, row 5 is current, row 4 collected and row 6 idle. The check mark is on
    // both 4 and 5.
    panelImage->SetSurface(reached == level ? panelCurrent : reached > level ? panelCollected : panelIdle);
}

void UICampRewards::OnFirstFrame() {
    UICampWindow::OnFirstFrame();
    TheCamp().openCampRewards->Register(this, &UICampRewards::Open);
}

void UICampRewards::OnOpen() {
    float structures = CampSectionManager::Instance()->GetBuildPercent();
    bonusText->SetText(bonusLocalized.Get(TheCamp().campLevel->GetProductionBonusText(TheCamp().campLevel->GetLevel(), structures)));
    After(this, 0, Clock::Real, [this] { ScrollToLevel(); });
}

/// Level 1 brings nothing, so that the first row is level 2. A few reached levels stay in view.
void UICampRewards::ScrollToLevel() {
    auto setup = [](int index, SceneObject& row) { row.Get<UICampPanelReward>()->Setup(index + 2); };
    // Level 1 has no row, so 30 levels would make 29 rows, the last with index 28.
    if (levels->GetCount() < 1) levels->Show(TheCamp().campLevel->MaxLevel - 1, setup);
    else levels->Refresh();
    // The present level has index level - 2, so this aims three rows above it: at level 10 it is
    // row 5, which is level 7. Up to level 5 the list starts at its top.
    levels->ScrollToRow(std::max(0, TheCamp().campLevel->GetLevel() - 5));
}
