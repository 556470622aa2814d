#include "game/economy/boosts/UIPopupBoosts.h"
#include "engine/object/World.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/boosts/BoostsManager.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/widgets/UILock.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIBoost);
REGISTER(UIPopupBoosts);
REGISTER(UIPopupSpeedBoost);

static void StartAndReport(const Ref<BoostSO>& boost, UICouponOrVideo::Offer paid) {
    boost->StartBoost();
    if (paid == UICouponOrVideo::Offer::Free) return;
    const char* payment = paid == UICouponOrVideo::Offer::Coupons ? "coupon" : "rv";
    Statics<DesignEvents>().Design(fmt::format("boost:used:{}:{}", EnumName(boost->Type), payment), TheRun().Level());
}

void UIBoost::Setup(const Ref<BoostSO>& shown) {
    boost = shown;
    icon->SetIcon(boost->Icon);
    titleText->SetLocalized(boost->Title);
    activateButton->request = boost->Request;
    activateButton->detail = Utility::ToSnakeCase(boost->BoostName);
    activateButton->Setup([boost = boost](UICouponOrVideo::Offer paid) { StartAndReport(boost, paid); });
    for (auto* event : {&boost->OnStart, &boost->OnCompleted, &boost->OnLoad}) event->Register(this, &UIBoost::Refresh);
    panelLocked->Setup(boost->opens);
    boost->opens.Watch({this, &UIBoost::Refresh});
    Refresh();
}

void UIBoost::Refresh() {
    bool isOpen = !boost->Locked();
    panelActive->SetActive(isOpen && boost->Active());
    activateButton->GetObject().SetActive(isOpen && !boost->Active());
    descriptionText->SetText(boost->GetAbout());
    levelText->SetLocalized("ui.Level"_text, boost->Level());
    usesText->SetText(boost->MaxLevel() ? "" : fmt::format("{}/{}", boost->ProgressLevel(), boost->UsesNextLevel()));
    progressBar->SetFill(boost->MaxLevel() ? 1 : float(boost->ProgressLevel()) / float(std::max(1, boost->UsesNextLevel())));
}

void UIBoost::OnFrame() {
    if (!boost || !boost->Active()) return;
    fillBar->SetFill(1 - boost->Progress());
    timeText->SetText(Utility::ShortTime(double(boost->TimeRemaining())));
}

void UIPopupBoosts::OnOpen() {
    auto* manager = TheWorld().Find<BoostsManager>();
    bool isFirst = contentBoosts->GetChildren().empty();
    if (manager && isFirst)
        for (auto& boost : manager->Boosts()) boostCard->Instantiate(contentBoosts.Get()).Get<UIBoost>()->Setup(boost);
    refOfferBoosts->SetActive(TheRun().Level() >= levelStartToOffer);
    UIGenericWindow::OnOpen();
}

void UIPopupSpeedBoost::OnStart() {
    speed2XBoost->OnStart.Register(this, [this] { if (IsOpen()) Close(); });
    speed2XBoost->OnCompleted.Register(this, [this] { LevelBreak::Ask(Occasion::Help, Moment::Break, {this, &UIPopupSpeedBoost::OpenIfStillOver}); });
}

void UIPopupSpeedBoost::OpenIfStillOver() {
    if (!speed2XBoost->Active() && CouponOrVideo{.request = RewardRequest::Speed2XBoost}.CanTake()) Open();
}

void UIPopupSpeedBoost::OnOpen() {
    UIGenericWindow::OnOpen();
    question->SetLocalized("boost.SpeedAgain"_text, GameBoxHelper::SimpleTimeText(TimeSpan::FromSeconds(speed2XBoost->Duration.GetValue())));
}
