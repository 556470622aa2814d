#include "game/economy/boosts/BoostOffer.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "game/core/RunBoard.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/rewards/UIPopupOfferReward.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/store/VIPReward.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(BoostOffer);

void BoostOffer::OnFirstFrame() { TheRun().onLevelLose->Register(this, &BoostOffer::OnLose); }

void BoostOffer::OnLose() {
    if (std::exchange(lostLevel, TheRun().Level()) != TheRun().Level()) lost = 0;
    if (++lost == losses) LevelBreak::Ask(Occasion::Help, Moment::Break, {this, &BoostOffer::Offer});
}

/// Checked when the offer's turn comes, since the player may have won the level by then. Subscribers start boosts for free.
bool BoostOffer::IsUseful() const {
    return lostLevel == TheRun().Level() && !IsVipRewardActive(VIPRewardType::FreeBoosts) && boost->CanStart();
}

void BoostOffer::Offer() {
    if (!IsUseful()) return;
    auto begin = [boost = Ref(boost.Get())] {
        boost->StartBoost();
        Statics<DesignEvents>().Design(fmt::format("boost:used:{}:offer", EnumName(boost->Type)), TheRun().Level());
    };
    TheEconomy().offerReward->Raise({.Title = title.Get(), .Description = boost->GetAbout(), .RewardRequest = boost->Request,
                                     .ObjectToRender = TheHero().equippedHero->GetValue()->RenderMenuData, .Accept = begin});
}
