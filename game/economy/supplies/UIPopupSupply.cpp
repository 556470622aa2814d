#include "game/economy/supplies/UIPopupSupply.h"
#include "engine/time/Tween.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/supplies/SupplyManager.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(UISupplyDrop);
REGISTER(UIPopupSupply);

void UISupplyDrop::Setup(const SupplyFind& found) {
    rarity = WeaponManager::GetRarityWeapon(found.weapon);
    icon->SetSprite(WeaponManager::GetWeaponIcon(found.weapon));
    background->SetSurface(std::string(EnumName(rarity)));
    nameText->SetText(WeaponManager::GetWeaponName(found.weapon));
    textAmount->SetText(fmt::format("x{}", found.amount));
    cardsText->SetText(EquipmentsManager::GetCardsText(found.weapon));
    cardsBar->SetFill(EquipmentsManager::GetCardsShare(found.weapon));
    cardsBar->SetPictureSurface(WeaponManager::CanUpgradeWeapon(found.weapon) ? "mossBar" : "emberBar");
    newMark->SetActive(found.isNew);
    Tween::KillAll(body.Get());
    body->SetLocalPosition(Vector3(0));
    body->SetLocalScale(Vector3(0));
}

void UISupplyDrop::Show() { Tween::Scale(*body, 1, 0.4f, Clock::Real).SetEase(Ease::OutBack); }

void UISupplyDrop::CollectAnimation(Vector3 target, float time) {
    Tween::Move(*body, target, time, Clock::Real).SetEase(Ease::InBack);
    Tween::Scale(*body, 0, 0.15f, Clock::Real).SetDelay(time - 0.15f);
}

void UIPopupSupply::OnFirstFrame() {
    requestShowDrop->Register(this, &UIPopupSupply::Show);
    closeButton->SetupOnClick([this] { OnClickCollect(); });
    openAnotherButton->SetupOnClick([this] { OnClickOpenAnother(); });
    stopButton->SetupOnClick([this] { StopAutomatically(); });
    SupplyManager::Instance()->OnSupplyRewardsAmountChange.Register(this, &UIPopupSupply::UpdateOpenAnotherText);
    UpdateOpenAnotherText();
}

static bool CanOpenAnother() { return SupplyManager::SupplyRewardsAmount() > 0 || SupplyManager::CanBuySupply(); }

void UIPopupSupply::UpdateOpenAnotherText() {
    openAnotherButton->UpdateTitleText(SupplyManager::SupplyRewardsAmount() > 0 ? LOC_Free.Get()
                                                                                : fmt::format("{} {}", GameBoxHelper::GetEmoji(Currency::Ingot), SupplyManager::GetCost()));
}

UISupplyDrop& UIPopupSupply::GetCard(std::size_t place) {
    if (place == warmedSupplies.size()) warmedSupplies.push_back(templateSupplyDrop->Instantiate(contentSupply.Get()).Get<UISupplyDrop>());
    return *warmedSupplies[place];
}

std::vector<SupplyFind> UIPopupSupply::Gather(const std::vector<WeaponSet>& weapons) {
    std::vector<SupplyFind> found;
    for (WeaponSet weapon : weapons) {
        auto known = std::ranges::find(found, weapon, &SupplyFind::weapon);
        if (known == found.end()) known = found.insert(found.end(), {weapon});
        ++known->amount;
    }
    for (SupplyFind& one : found)  // all cards that the player has are from this supply
        one.isNew = EquipmentsManager::GetAmountCards(one.weapon) == one.amount && WeaponManager::GetWeaponLevel(one.weapon) == 1;
    return found;
}

void UIPopupSupply::FindNewWeapon(const std::vector<SupplyFind>& found) {
    for (const SupplyFind& one : found)
        if (auto data = WeaponManager::GetWeaponData(one.weapon); data && one.isNew && (!newWeapon || data->Rarity > newWeapon->Rarity)) newWeapon = data;
}

void UIPopupSupply::Show(const SupplyDropData& data) {
    std::vector<SupplyFind> found = Gather(data.Weapons);
    FindNewWeapon(found);
    activeCount = found.size();
    scroll->ScrollToTop();
    for (std::size_t i = 0; i < std::max(activeCount, warmedSupplies.size()); ++i) {
        UISupplyDrop& card = GetCard(i);
        card.GetObject().SetActive(i < activeCount);
        if (i < activeCount) card.Setup(found[i]);
    }
    buttons->SetActive(false);
    if (automaticallyOn && !CanOpenAnother()) StopAutomatically();
    stopButton->SetActive(automaticallyOn);
    Open();
    KV_AudioHelper::Play(supplyOpen);
    StopRoutine(reveal);
    reveal = StartRoutine(Reveal());
}

void UIPopupSupply::OnOpen() { PauseManager::PauseGame(GetObject(), true); }
void UIPopupSupply::OnClose() {
    StopAutomatically();
    PauseManager::PauseGame(GetObject(), false);
    if (auto found = std::exchange(newWeapon, nullptr)) RaiseIfSet(onNewWeapon, found);
}

Routine UIPopupSupply::Reveal() {
    co_await RealSeconds{0.3};
    for (std::size_t i = 0; i < activeCount; ++i) {
        UISupplyDrop& card = *warmedSupplies[i];
        KV_AudioHelper::Play(card.Rarity() == Rarity::Legendary ? legendarySupply : card.Rarity() == Rarity::Epic ? epicSupply : normalSupply);
        card.Show();
        scroll->ScrollTo(*card.background, timeBetween);
        co_await RealSeconds{timeBetween};
    }
    collected = false;
    if (automaticallyOn) {
        co_await RealSeconds{0.5};
        OnClickOpenAnother();
        co_return;
    }
    buttons->SetActive(true);
    openAnotherButton->SetInteractable(CanOpenAnother());
    buttons->SetLocalScale(Vector3(0.7f));
    Tween::Scale(*buttons, 1, 0.3f, Clock::Real).SetEase(Ease::OutBack);
}

void UIPopupSupply::Collect(std::function<void()> then) {
    if (std::exchange(collected, true)) return;
    KV_AudioHelper::Play(supplyCollect);
    buttons->SetActive(false);
    for (std::size_t i = 0; i < activeCount; ++i)
        warmedSupplies[i]->CollectAnimation(targetAnimation ? targetAnimation->GetPosition() : GetObject().GetPosition(), timeCollect);
    After(this, timeCollect, Clock::Real, std::move(then));
}

void UIPopupSupply::OnClickCollect() { Collect([this] { Close(); }); }

void UIPopupSupply::OnClickOpenAnother() {
    automaticallyOn = automatically->IsOn();
    Collect([this] { Purchase(); });
}

/// What it holds comes back as the next thing to show.
void UIPopupSupply::Purchase() {
    if (SupplyManager::SupplyRewardsAmount() > 0) SupplyManager::UseSupplyRewards();
    else if (!SupplyManager::BuySupply()) Close();
}

void UIPopupSupply::StopAutomatically() {
    automaticallyOn = false;
    automatically->Set(false);
    stopButton->SetActive(false);
}
