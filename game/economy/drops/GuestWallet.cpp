#include "game/economy/drops/GuestWallet.h"
#include "engine/data/Registry.h"
#include "game/core/animations/KV_UtilityAnimations.h"

REGISTER(GuestWallet);

void GuestWallet::OnCreate() { drops->Register(this, &GuestWallet::Come); }

void GuestWallet::Come() {
    if (!leaving.IsRunning()) purse->PopIn();
    leaving.Kill();
    leaving = After(this, seconds, Clock::Real, [this] { purse->PopOut(); });
}
