/*
 * Shows the waiting compensation and pays it out after a tap. A published compensation makes the
 * popup ask for a level break, and it opens there if something still waits. A tap claims through
 * the manager; on success the rewards in the answer are paid, not those on display, and half a
 * second later the popup shows the next compensation or closes. The collect button is off from the
 * tap until a failure or the next RefreshVisual turns it on.
 */
#include "game/services/compensation/UICompensation.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/library/Utility.h"
#include "game/economy/Reward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_IDGenerator.h"
#include "game/services/compensation/KV_CompensationRewardsData.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UICompensation);
REGISTER(UICompensationReward);

static constexpr int mostDrops = 10;
static constexpr int mostFailures = 3;

void UICompensationReward::Setup(const Reward& reward) {
    icon->SetIcon(reward.GetIcon());
    amount->SetText(reward.GetAmountText());
}
Vector3 UICompensationReward::IconPosition() const { return icon->GetObject().GetPosition(); }

// ---- when the popup opens

void UICompensation::OnStart() {
    collect->SetupOnClick([this] { Collect(); });
    if (auto& data = compensationManager->RewardsData()) data->OnPublish.Register(this, &UICompensation::AskForABreak);
    // A compensation published before the line above registered has raised its event already, so
    // it is looked for once by hand.
    if (HasCompensationToShow()) AskForABreak();
}

bool UICompensation::HasCompensationToShow() const {
    auto& data = compensationManager->RewardsData();
    return data && data->HasCompensation();
}

/// Opens the popup in the next break. If it is open already, it goes on to the next compensation by itself.
void UICompensation::AskForABreak() { if (!IsOpen()) LevelBreak::Ask(Occasion::Gift, Moment::Break, {this, &UICompensation::OpenIfWaiting}); }
// The break can come long after the request, so the check is made again.
void UICompensation::OpenIfWaiting() { if (HasCompensationToShow()) Open(); }

void UICompensation::OnOpen() {
    UIGenericWindow::OnOpen();
    RefreshVisual();
}

void UICompensation::RefreshVisual() {
    // Needs the rewards data to exist; OpenIfWaiting and CheckNextCompensation make sure of it
    // through HasCompensationToShow.
    auto& data = *compensationManager->RewardsData();
    title->SetText(data.Title());
    message->SetText(data.Message());
    SetupRewards(data.Rewards());
    collect->SetInteractable(true);
}

// Views are reused and never destroyed: after three rewards and then one, the second and third
// views are only hidden.
void UICompensation::SetupRewards(const std::vector<KV_CompensationReward>& rewards) {
    while (rewardViews.size() < rewards.size()) rewardViews.push_back(templateReward->Instantiate(contenRewards.Get()).Get<UICompensationReward>());
    for (std::size_t i = 0; i < rewardViews.size(); ++i) {
        rewardViews[i]->GetObject().SetActive(i < rewards.size());
        if (i < rewards.size()) rewardViews[i]->Setup(rewards[i].ToReward());
    }
}

// ---- claiming and granting

Task<> UICompensation::ClaimAndGrant() {
    if (!HasCompensationToShow() || compensationManager->IsClaimRunning()) co_return;
    collect->SetInteractable(false);
    // The loading screen appears only if the claim still runs after 0.3 seconds, so a quick answer
    // causes no flicker.
    After(this, 0.3f, Clock::Real, [this] { if (compensationManager->IsClaimRunning()) TheInterface().showLoading->Raise(); });
    // A copy, because the rewards data may change or be cleared while the claim is awaited, and
    // the grant must be booked under the id that was tapped.
    std::string shownId = compensationManager->RewardsData()->CompensationId();
    auto answer = co_await compensationManager->ClaimCurrentCompensationAsync(KV_IDGenerator::KV_ID());
    if (answer && answer->success) HandleCollectSuccess(*answer, shownId);
    else HandleCollectError(answer);
    TheInterface().hideLoading->Raise();
}

void UICompensation::HandleCollectSuccess(const CompensationClaimResponse& answer, const std::string& id) {
    triedAmount = 0;
    // If the player has this compensation already, nothing is paid, but it is still confirmed
    // below. Confirming comes after paying.
    if (compensationManager->BeginGrant(id)) {
        KV_AudioHelper::Play(claimSFX);
        for (std::size_t i = 0; i < answer.claimedRewards.size(); ++i) {
            // The answer can hold more rewards than there are views. The surplus ones start from
            // the popup's own position.
            auto* view = i < rewardViews.size() ? rewardViews[i].Get() : nullptr;
            ReceiveReward(answer.claimedRewards[i], view ? view->IconPosition() : GetObject().GetPosition());
        }
    }
    compensationManager->ConfirmCompensationHandled(id);
    After(this, 0.5f, Clock::Real, [this] { CheckNextCompensation(); });
}

void UICompensation::CheckNextCompensation() {
    if (!IsOpen()) return AskForABreak();  // the player closed it before he saw the next one
    if (HasCompensationToShow()) RefreshVisual();
    else Close();
}

void UICompensation::HandleCollectError(const KV_CompensationManager::Claim& answer) {
    // The service's error text goes first, then its message. If both are blank, or there was no
    // answer, notClaimed is shown.
    std::string said = answer ? Utility::IsBlank(answer->error) ? answer->message : answer->error : "";
    UIWarnings::ShowWarn(Utility::IsBlank(said) ? notClaimed.Get() : said);
    // The third failure closes the popup. Closing doesn't reset the count, only a success does.
    // The button may stay off then, since OnOpen turns it on again.
    if (++triedAmount >= mostFailures && IsOpen()) Close();
    else collect->SetInteractable(true);
}

/// Reads a claimed reward. Unlike in KV_CompensationRewardMapper, names must be exact, and unknown currencies count as money.
static std::optional<Reward> ReadGrant(const CompensationRewardData& data) {
    auto type = EnumOfName<KV_CompensationType>(data.rewardType);
    if (!type) {
        Log::Warning("Unknown reward type: {}", data.rewardType);
        return std::nullopt;
    }
    if (!KV_CompensationRewardMapper::CanGrant(data)) return {};
    auto currency = EnumOfName<Currency>(data.rewardId).value_or(Currency::Money);
    return KV_CompensationReward{*type, data.rewardId, currency, data.amount}.ToReward();
}

/// Pays one reward. If that fails, the others are paid all the same.
void UICompensation::ReceiveReward(const CompensationRewardData& data, Vector3 from) {
    auto reward = ReadGrant(data);
    if (!reward) return;
    try {
        // Caps only the first argument: a Count of 250 passes 10, one of 4 passes 4. If this call
        // throws, the earning below is not reported.
        reward->CollectReward(std::min(reward->Count(), mostDrops), from);
        GameBoxHelper::SendInfoEarn(*reward, "compensation", "", "reward");
    } catch (const std::exception& error) {
        Log::Error("[UICompensation] {}: {}", data.rewardType, error.what());
    }
}
