#include "game/ads/policy/KV_OfferwallOpener.h"
#include "engine/audio/AudioMixer.h"
#include "engine/services/Offerwall.h"
#include "engine/text/Texts.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/rewards/UIPopupPremiumReward.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveService.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(KV_OfferwallOpener);

void KV_OfferwallOpener::OnFirstFrame() {
    KV_OW_ShowWebviewOfferWall->Register(this, [this] { OpenClassicWall(); });
    auto& wall = Statics<Offerwall>();
    wall.OnClosed.Register(this, &KV_OfferwallOpener::Close);
    wall.OnReport.Register(this, &KV_OfferwallOpener::Earn);
    wall.QueryEarnings();
}
void KV_OfferwallOpener::OnFocus(bool hasFocus) {
    if (hasFocus) Statics<Offerwall>().QueryEarnings();
}

bool KV_OfferwallOpener::OpenClassicWall(std::function<void()> end) {
    auto coordinator = NativePresentationCoordinator::Instance();
    auto ticket = coordinator ? coordinator->TryBegin(this, NativePresentationKind::Offerwall) : nullptr;
    if (!ticket) return false;
    close = [coordinator, ticket, end = std::move(end)] {
        coordinator->Complete(ticket);
        if (end) end();
    };
    bool isShown = Statics<Offerwall>().Show([this] { SetMuted(true); }, [self = Ref(this)] {
        if (self) self->Close(), UIWarnings::ShowWarn(LocalizedString{"ads.NoOffers"}.Get());
    });
    if (isShown) return coordinator->MarkPresented(ticket);
    close = nullptr;
    coordinator->Complete(ticket);
    return false;
}

void KV_OfferwallOpener::Close() {
    auto tell = std::exchange(close, nullptr);
    if (!tell) return;
    SetMuted(false);
    tell();
    Statics<Offerwall>().QueryEarnings();
}

void KV_OfferwallOpener::SetMuted(bool to) {
    for (auto* sounds : {"SFX", "Background"})
        if (gameMixer) GameBoxHelper::SetVolume(*gameMixer, sounds, to ? 0.f : 1.f);
}

/// It is on the disk before the wall forgets it.
void KV_OfferwallOpener::Earn(const OfferwallReport& report) {
    GameBoxHelper::GetCurrency(Currency::Ingot)->Earn(report.ingots);
    KV_SaveService::CheckpointLocal();
    GameBoxHelper::SendInfoEarn(Currency::Ingot, report.ingots, "offer_wall_reward", "", "reward");
    if (auto* popup = TheWorld().Find<UIPopupPremiumReward>()) popup->Show(LocalizedString{"ads.OfferEarned"}.Get(), report.ingots, Currency::Ingot);
}
