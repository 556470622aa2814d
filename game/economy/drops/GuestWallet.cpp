#include "game/economy/drops/GuestWallet.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Element.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/economy/KV_WalletPanel.h"
#include "game/ui/tabs/TabGroup.h"

REGISTER(GuestWallet);
REGISTER(GuestPurses);

void GuestWallet::OnCreate() { drops->Register(this, &GuestWallet::Come); }

void GuestWallet::Come() {
    if (!leaving.IsRunning()) {
        if (KV_WalletPanel::FindOverBattle(*purse->Get<KV_WalletPanel>()->currency)) return;
        purse->PopIn();
    }
    leaving.Kill();
    leaving = After(this, seconds, Clock::Real, [this] { purse->PopOut(); });
}

void GuestPurses::OnFirstFrame() {
    auto* tabs = TheWorld().Find<TabGroup>();
    if (!tabs) return;
    tabs->OnOpen.Register(this, [this] { MoveTo(*inSection, 4); });
    tabs->OnClose.Register(this, [this] { MoveTo(*inBattle, 0); });
}

void GuestPurses::MoveTo(SceneObject& place, int columns) {
    purses->GetObject().SetParent(&place, false);
    purses->SetColumns(columns);
}
