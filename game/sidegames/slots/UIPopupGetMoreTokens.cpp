#include "game/sidegames/slots/UIPopupGetMoreTokens.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "engine/ui/Label.h"
#include "game/facade/GameBoxHelper.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include <cmath>

REGISTER(UIPopupGetMoreTokens);

void UIPopupGetMoreTokens::OnStart() {
    collectRVToken->Setup([manager = TheSidegames().slotMachine.Get()](UICouponOrVideo::Offer paid) {
        manager->ReceiveTokenByRV(paid == UICouponOrVideo::Offer::Coupons);
    });
    TheSidegames().slotMachine->OnChange.Register(this, &UIPopupGetMoreTokens::UpdateVisual);
}

void UIPopupGetMoreTokens::OnOpen() {
    UIGenericWindow::OnOpen();
    UpdateVisual();
}

/// Updates the time left, and closes when the fair leaves.
void UIPopupGetMoreTokens::OnFrame() {
    CloseIfUnused();
    if (!IsOpen() || !refresh.IsDue()) return;
    if (TheSidegames().slotMachine->IsActiveNow()) UpdateVisual();
    else Close();
}

void UIPopupGetMoreTokens::UpdateVisual() {
    if (!IsOpen()) return;
    auto& manager = *TheSidegames().slotMachine;
    TimeSpan wholeMinutes = TimeSpan::FromMinutes(std::ceil(manager.GetTimeUntilDailyRenew().TotalMinutes()));
    std::string left = GameBoxHelper::SimpleTimeText(wholeMinutes);
    amountTokens->SetText(std::to_string(manager.Tokens()));
    collectRVToken->SetUseful(manager.TokensLeftToday() > 0, "offer.Again"_text.Get(left));
    rechargeTimeText->SetText("slots.Today"_text.Get(manager.TokensLeftToday(), left));
}
