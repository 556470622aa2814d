#include "game/economy/rewards/UIPopupReward.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIPopupReward);

static constexpr float secondsBetween = 0.3f;

void UIPopupReward::Show(std::string title, std::string icon, std::string about) { Show({std::move(title), std::move(about), std::move(icon), {}}); }
void UIPopupReward::Show(std::string title, const UIRenderObjectData& object, std::string about) { Show({std::move(title), std::move(about), "", object}); }

void UIPopupReward::ShowInBreak(std::string title, std::string icon, LocalizedString about) {
    if (auto* popup = TheWorld().Find<UIPopupReward>()) LevelBreak::Ask(Occasion::Gift, Moment::Break, {popup, [=] { Show(title, icon, about.Get()); }});
}

void UIPopupReward::ShowOwed(const Reward& reward, LocalizedString wonWith) {
    ShowInBreak(reward.GetAmountText("×"), reward.GetIcon(), std::move(wonWith));
}

static std::string ListSums(std::span<const Reward> rewards) {
    OrderedMap<std::string, double> sums;
    for (auto& reward : rewards) sums[reward.GetIcon()] += Worth::Today(reward);
    std::string list;
    constexpr const char* held = "\u00a0";  // a space at which no line breaks
    for (auto& [icon, amount] : sums.entries)
        list += (list.empty() ? "" : "   ") + GameBoxHelper::CreateEmoji(icon) + held + KV_KiloFormat::FormatNumberNoCase(amount);
    return list;
}

void UIPopupReward::ShowTogether(std::span<const Reward> rewards, LocalizedString title, std::string icon, LocalizedString about) {
    auto* popup = TheWorld().Find<UIPopupReward>();
    if (!popup || rewards.empty()) return;
    auto open = [=, list = ListSums(rewards)] { Show({title.Get(), about.Get() + "\n" + list, icon, {}, true}); };
    LevelBreak::Ask(Occasion::Gift, Moment::Break, {popup, open});
}

void UIPopupReward::Show(Award award) {
    auto* popup = TheWorld().Find<UIPopupReward>();
    if (!popup) return;
    popup->waiting.push_back(std::move(award));
    LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {popup, &UIPopupReward::ShowNext});
}

void UIPopupReward::ShowNext() { if (!waiting.empty()) Open(); }

void UIPopupReward::OnOpen() {
    UIGenericWindow::OnOpen();
    KV_AudioHelper::Play(SFX_Treasure);
    const Award& award = waiting.front();
    award.isTogether ? titleText->SetText(award.title) : titleText->SetLocalized("reward.Awarded"_text, award.title);
    aboutText->SetText(award.about);
    aboutText->GetObject().SetActive(!award.about.empty());
    sign->SetActive(!award.icon.empty());
    renderImage->SetActive(award.icon.empty());
    if (award.icon.empty()) TheInterface().showRewardObject->Raise(award.object);
    else icon->SetIcon(award.icon);
}

void UIPopupReward::OnClose() {
    UIGenericWindow::OnClose();
    TheInterface().hideRewardObject->Raise();
    if (!waiting.empty()) waiting.erase(waiting.begin());
    if (waiting.empty()) return;
    After(this, secondsBetween, Clock::Real, [this] { LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, &UIPopupReward::ShowNext}); });
}
