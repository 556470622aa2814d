/*
 * Reduces currencies, rewards, expedition spoils, experience and supplies to an icon and an
 * amount, and moves the card in and out. The public Setup methods all end in the private Fill. For
 * a list the order is Prepare, then filling the cards, then Show on each. Show, Hide and Conceal
 * share one tween and stop it first, so that two never work on the same scale.
 */
#include "game/camp/screens/growth/UICampReward.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/camp/CampShared.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/Worth.h"
#include "game/expeditions/ExpeditionReward.h"
#include <cmath>

REGISTER(UICampReward);

static constexpr float popSeconds = 0.35f;

// Rounds down to three leading digits. For 12345 the logarithm is floored to 4, so the unit is 10
// to the power of 2, and 123 such units give 12300. Amounts below 1000 skip this.
static std::string InThreeDigits(double amount) {
    if (amount < 1000) return KV_KiloFormat::FormatNumberNoCase(amount);
    double third = std::pow(10, std::floor(std::log10(amount)) - 2);
    return KV_KiloFormat::FormatStrength(std::floor(amount / third) * third);
}

void UICampReward::Fill(const std::string& icon, double amount, const char* before) {
    rewardImage->SetIcon(icon);
    amountText->SetText(before + (isSmall ? InThreeDigits(amount) : KV_KiloFormat::FormatNumberNoCase(amount)));
}

void UICampReward::Setup(Currency currency, double amount) { Fill(std::string(EnumName(currency)), amount); }
// The worth is taken at the moment of the call, so a card that stays in use needs a new Setup to
// show a later one.
void UICampReward::Setup(const Reward& reward) { Fill(reward.GetIcon(), Worth::Today(reward)); }
void UICampReward::Setup(const ExpeditionRewardData& reward) {
    if (reward.RewardType == ExpeditionRewardType::Supply) SetupSupplies(float(reward.GetRewardAmount()));
    else Setup(reward.PaidIn(), reward.GetRewardAmount());
}
void UICampReward::SetupCampExp(float amount) { Fill("round-star", std::floor(amount), ""); }
void UICampReward::SetupSupplies(float amount) { Fill("StoreSupplies", amount); }

// Doesn't check bounds: from `first` on there must be a card for each entry, and one more if there
// are supplies. Supplies and two currencies, from 0 on, take cards 0, 1 and 2.
void UICampReward::Fill(const std::vector<Ref<UICampReward>>& cells, std::size_t first, const GatherScreenData& found) {
    if (found.Supplies > 0) cells[first++]->SetupSupplies(float(found.Supplies));
    for (auto& [currency, amount] : found.Resources.entries) cells[first++]->Setup(currency, amount);
}

void UICampReward::Show(float delay) {
    animation.Kill();
    GetObject().SetActive(true);
    animation = Tween::Scale(GetObject(), 1, popSeconds, Clock::Real).SetEase(Ease::OutBounce).SetDelay(delay);
}

void UICampReward::Hide() {
    animation.Kill();
    // The object is deactivated only after shrinking, so the layout doesn't close the gap while
    // the card can still be seen.
    animation = Tween::Scale(GetObject(), 0, popSeconds, Clock::Real).SetEase(Ease::InBounce).OnComplete(this, [this] { GetObject().SetActive(false); });
}

void UICampReward::Conceal() {
    animation.Kill();
    GetObject().SetActive(true);
    GetObject().SetLocalScale(Vector3(0));
}

void UICampReward::Prepare(std::vector<Ref<UICampReward>>& cells, std::size_t count, const Template& cell, SceneObject& parent) {
    while (cells.size() < count) cells.push_back(cell.Instantiate(&parent).Get<UICampReward>());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // Conceal activates the card, so the surplus must be deactivated after it. With 5 cards
        // and a count of 3, cards 3 and 4 end up inactive and remain for a later call.
        cells[i]->Conceal();
        if (i >= count) cells[i]->GetObject().SetActive(false);
    }
}
