#include "game/economy/drops/GuestWallet.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Element.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/economy/KV_WalletPanel.h"
#include "game/economy/EconomyBoard.h"
#include "game/ui/tabs/TabGroup.h"

REGISTER(GuestWallet);
REGISTER(GuestPurses);
REGISTER(GivesWayToGuests);

void GuestWallet::OnCreate() { drops->Register(this, &GuestWallet::Come); }

void GuestWallet::Come() {
    if (!leaving.IsRunning()) {
        if (IsShownBeside()) return;
        purse->PopIn();
    }
    leaving.Kill();
    leaving = After(this, seconds, Clock::Real, [this] { Leave(); });
    look.Restart();
}

void GuestWallet::Leave() {
    leaving.Kill();
    purse->PopOut();
}

bool GuestWallet::IsShownBeside() const {
    auto* own = purse->Get<KV_WalletPanel>();
    return KV_WalletPanel::FindOverBattle(*own->currency, own);
}

/// Leaves when a page has opened that shows the currency itself.
void GuestWallet::OnFrame() {
    if (leaving.IsRunning() && look.IsDue() && IsShownBeside()) Leave();
}

void GuestPurses::OnFirstFrame() {
    auto* tabs = TheWorld().Find<TabGroup>();
    if (!tabs) return;
    tabs->OnOpen.Register(this, [this] { MoveTo(*inSection); });
    tabs->OnClose.Register(this, [this] { MoveTo(*inBattle); });
}

void GuestPurses::MoveTo(SceneObject& place) { purses->GetObject().SetParent(&place, false); }

/// In place of a title, two purses fit one below the other; more of them need two columns.
void GuestPurses::OnFrame() {
    bool isOnPage = purses->GetObject().GetParent() == inSection.Get();
    auto guests = std::ranges::count_if(purses->GetObject().GetChildren(), &SceneObject::IsActiveSelf);
    purses->SetColumns(isOnPage && guests > 2 ? 2 : 0);
    TheEconomy().guestsOnPage->SetValue(isOnPage && guests > 0);
    purses->SetAnchoredPosition({isOnPage && guests > 0 ? FindWayToTitle() : 0, 0});
}

/// How far the purses must move to lie over the page's title. In a wide window it isn't at the same place on all pages.
float GuestPurses::FindWayToTitle() const {
    auto* title = TheWorld().Find<GivesWayToGuests>();
    if (!title) return 0;
    return (title->Get<Element>()->GetRect().x - purses->GetRect().x) / purses->GetPixelsPerUnit() + purses->GetAnchoredPosition().x;
}

void GivesWayToGuests::OnFirstFrame() {
    auto show = [this](bool hasGuests) { Get<Element>()->SetVisible(!hasGuests); };
    TheEconomy().guestsOnPage->onChange.Register(this, show);
    show(TheEconomy().guestsOnPage->GetValue());
}
