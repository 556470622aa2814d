#include "game/perks/data/PerkSO.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/Count.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/Spend.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/weapons/WeaponData.h"
#include "game/level/BattleBoard.h"
#include "game/perks/data/PerkProgressionSO.h"
#include "game/perks/data/PerkValuesHelperSO.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

REGISTER(PerkSO);

void PerkSO::FindMistakes(Mistakes& mistakes) const {
    if (perkName.IsEmpty()) mistakes.Add("perkName", "what is it called?");
    if (perkDescription.IsEmpty()) mistakes.Add("perkDescription", "what does it do?");
    if (!icon) mistakes.Add("icon", "its card is empty");
    if (xValues.empty()) mistakes.Add("xValues", "it is worth nothing");
}

void PerkSO::OnEnable() {
    if (Id.empty()) Id = name;
}

// ---- in battle

bool PerkSO::CanActivate() const {
    if (state != PerkState::Ready) return false;
    if (!playerAttackingCondition) return true;
    auto hero = TheBattle().protagonist->GetValue();
    auto* player = hero ? hero->Get<PlayerController>() : nullptr;
    return player && player->CurrentState() == PlayerState::Attacking;
}

void PerkSO::Active() {
    if (isLoadingStreamedAssets || !CanActivate()) return;
    if (AllStreamedAssetsIsLoaded()) ChangeState(PerkState::Active);
    else LoadAndActivate();
}

Task<> PerkSO::LoadAndActivate() {
    isLoadingStreamedAssets = true;
    bool isLoaded = co_await LoadAllStreamedAssetsAsync();
    isLoadingStreamedAssets = false;
    if (isLoaded && CanActivate()) ChangeState(PerkState::Active);  // its state may have changed while it loaded
}

Task<bool> PerkSO::LoadAllStreamedAssetsAsync() const {
    for (auto& asset : std::vector(assets))
        if (asset && !asset->Loaded() && !co_await asset->LoadAsync()) co_return false;
    co_return true;
}

bool PerkSO::AllStreamedAssetsIsLoaded() const {
    return std::ranges::all_of(assets, [](auto& asset) { return !asset || asset->Loaded(); });
}

float PerkSO::Cooldown() const {
    bool isShorter = perksBoost && perksBoost->Active();
    return isShorter ? cooldown + cooldown * (perksBoost->CurrentValue() / -100) : cooldown;
}

float PerkSO::Progress() const {
    float whole = state == PerkState::Active ? ActiveTime() : Cooldown();
    return state == PerkState::Ready || whole <= 0 ? 1 : std::clamp(countHelper / whole, 0.f, 1.f);
}

void PerkSO::PerkUpdate(float battleSeconds) {
    if (state == PerkState::Ready) return;
    countHelper += battleSeconds;
    if (state == PerkState::Active && countHelper >= ActiveTime()) ChangeState(PerkState::Cooldown);
    else if (state == PerkState::Cooldown && countHelper >= Cooldown()) ChangeState(PerkState::Ready);
}

void PerkSO::ChangeState(PerkState to) {
    state = to;
    countHelper = 0;
    switch (to) {
        case PerkState::Ready: return OnEndCooldown.Raise();
        case PerkState::Cooldown: return OnEndPerk.Raise(this);
        case PerkState::Active: return OnActive.Raise(this);
    }
}

void PerkSO::Interrupt() {
    ChangeState(PerkState::Cooldown);
    OnInterruptPerk.Raise(this);
}

// ---- the player's copy of it

void PerkSO::Initialize(std::shared_ptr<PerkSave> record) {
    save = std::move(record);
    initialized = true;
    OnInitialize.Raise();
}

void PerkSO::SetEquipped(bool isEquipped) {
    ChangeState(PerkState::Ready);
    save->Equipped = isEquipped;
}

void PerkSO::AddCards(int amount) {
    bool isFirst = save->AmountCard <= 0 && save->Level <= 1;
    save->AmountCard = Count(save->AmountCard) + amount;
    if (isFirst) OnUnlock.Raise();
    OnAddCards.Raise(this);
}

/// Between two points of the curve the value is rounded as players read it, to a tenth of a percent or a hundredth of a second.
/// Rounded more, some upgrades would bring nothing.
float PerkSO::ValueAt(int level) const {
    if (xValues.empty()) return 0;
    int last = int(xValues.size()) - 1;
    if (last == 0 || last + 1 >= maxLevel) return xValues[std::clamp(level - 1, 0, last)];
    float place = float(std::clamp(level, 1, maxLevel) - 1) / float(maxLevel - 1) * float(last);
    auto corner = std::size_t(std::min(int(place), last - 1));
    float steps = unit == PerkValueUnit::Seconds ? 100 : 10;
    return std::round(std::lerp(xValues[corner], xValues[corner + 1], place - float(corner)) * steps) / steps;
}

std::string PerkSO::GetDamageText(float value) const {
    if (unit != PerkValueUnit::Damage && unit != PerkValueUnit::DamageTwice) return "";
    return KV_KiloFormat::FormatStrength(double(perkValues->GetDamage(value, unit == PerkValueUnit::DamageTwice)));
}

float PerkSO::AsRead(float value) const {
    if (unit != PerkValueUnit::Rush) return value;
    return std::round(duration * std::max(0.f, 1 - 100 * WeaponData::mostHaste / value) * 100) / 100;
}

std::string PerkSO::PerkDescription() const {
    std::string damage = GetDamageText(Value());
    return damage.empty() ? perkDescription.Get(AsRead(Value())) : perkDescription.Get(damage);
}

std::string PerkSO::GetValueText(float value) const {
    std::string damage = GetDamageText(value);
    if (!damage.empty()) return damage;
    bool isTime = unit == PerkValueUnit::Seconds || unit == PerkValueUnit::Rush;
    return isTime ? "perks.Seconds"_text.Get(AsRead(value)) : NumberText(value, "0.#") + "%";
}
std::string PerkSO::GetCardsText() const { return Maxed() ? std::to_string(AmountCards()) : fmt::format("{}/{}", AmountCards(), AmountToUpgrade()); }

int PerkSO::AmountToUpgrade() const { return progression->GetAmountDuplicate(Level()); }
double PerkSO::MaterialsToUpgrade() const { return progression->GetAmountMaterial(Level()); }

PerkSO::PerkUpgradeStatus PerkSO::GetUpgradeStatus() const {
    using enum PerkUpgradeStatus;
    if (Maxed()) return MaxLevelReached;
    bool hasMaterials = CanPay(Currency::Material, MaterialsToUpgrade());
    if (AmountCards() >= AmountToUpgrade()) return hasMaterials ? CanUpgrade : NotEnoughMaterials;
    return hasMaterials ? NotEnoughDuplicates : NotEnoughDuplicatesNorMaterials;
}

void PerkSO::Upgrade() {
    if (GetUpgradeStatus() != PerkUpgradeStatus::CanUpgrade) return;
    int cards = AmountToUpgrade();
    if (!Spend(Currency::Material, MaterialsToUpgrade(), "use", "upgrade_perk_popup")) return;
    save->AmountCard -= cards;
    ++save->Level;
    OnLevelUpgrade.Raise(this);
    OnLevelUpgradeWithInfo.Raise(this, cards);
}
