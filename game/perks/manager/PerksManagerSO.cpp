#include "game/perks/manager/PerksManagerSO.h"
#include "engine/data/Board.h"
#include "engine/data/Content.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/core/library/KV_Utility.h"
#include "game/perks/cast/PerkBehaviourSO.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(PerksManagerSO);

PerksManagerSO& ThePerks() { return FindBoard<PerksManagerSO>(); }

void PerksManagerSO::Initialize() {
    if (initialized) return;
    autoOn = save->Get("AutoOn", false);
    std::string mended;
    BuildPerkCatalog();
    LoadRecords(mended);
    MendSlots(mended);
    if (!mended.empty()) Log::Warning("[PerksManager] What was saved of perks had mistakes, and is mended:{}", mended);
    for (auto& [id, perk] : dicPerks.entries) ListenTo(*perk);
    for (auto& slot : perkSlots) {
        if (!slot) continue;
        for (auto* change : {&slot->OnEquip, &slot->OnUnequip}) change->Register(this, &PerksManagerSO::SavePerks);
        slot->Initialize();
    }
    Load(*save, firstBank);
    KV_AlertManager::OnAsk().Register(this, [this, page = Statics<Content>().Find<TabLockedButton>("PerksLock")](const Mark& mark) {
        mark("Hero/Perks/Crate", page && page->Locked() ? 0 : GetStock());  // no red dot while the player can't open the perks' page
    });
    ShowPerkDrop.Register(this, &PerksManagerSO::ShowCards);
    initialized = true;
    OnInitialize.Raise();
}

void PerksManagerSO::FindMistakes(Mistakes& mistakes) const {
    ladder.FindMistakes(mistakes, "ranks");
    Statics<Content>().FindLeftOut<PerkSO>(perks, "perks", mistakes);
    auto behaviours = Statics<Content>().All<PerkBehaviourSO>();
    for (std::size_t i = 0; i < perks.size(); ++i) {
        auto& perk = perks[i];
        if (!perk) continue;
        auto add = [&](const char* what) { mistakes.Add(fmt::format("perks/{}", i), fmt::format("\"@{}\" {}", perk->name, what)); };
        auto hasItsId = [&](auto& other) { return other && other != perk && other->Id == perk->Id; };
        if (std::ranges::any_of(perks, hasItsId)) add("has the Id of another one, and players get neither");
        if (std::ranges::none_of(behaviours, [&](auto* one) { return one->perk == perk; })) add("does nothing in battle: it needs a PerkBehaviourSO");
    }
}

/// Maps ids to perks. Two perks with the same Id are both left out, since saved cards could belong to either.
void PerksManagerSO::BuildPerkCatalog() {
    dicPerks.entries.clear();
    dicPerksRarity.entries.clear();
    std::vector<std::string> ambiguous;
    bool isComplete = true;
    for (auto& perk : perks) {
        if (!perk || perk->Id.empty()) isComplete = false;
        else if (auto known = dicPerks.Get(perk->Id); known && known != perk) ambiguous.push_back(perk->Id);
        else dicPerks[perk->Id] = perk;
    }
    for (auto& id : ambiguous) dicPerks.Remove(id);
    for (auto& perk : perks)  // a perk that is listed twice is drawn twice as often
        if (perk && dicPerks.Get(perk->Id) == perk) dicPerksRarity[perk->rarity].push_back(perk);
    if ((isComplete && ambiguous.empty()) || std::exchange(invalidCatalogReported, true)) return;
    Log::Warning("[PerksManager] Null, invalid or ambiguous perk IDs were excluded; repeated assets retain their weight.");
}

/// Loads the records, and mends impossible numbers. A level above maxLevel is kept: maxLevel may have been higher, and be so again.
void PerksManagerSO::LoadRecords(std::string& mended) {
    perksSave = save->Get("PerksSave", Records());
    for (auto& [id, perk] : dicPerks.entries) {
        auto record = GetPerkSave(id);
        int level = std::max(1, record->Level), cards = std::max(0, record->AmountCard);
        if (level != record->Level || cards != record->AmountCard) mended += " " + perk->name;
        record->Level = level;
        record->AmountCard = cards;
        perk->Initialize(record);
    }
}

/// Empties slots whose perk is in another one, too. A perk that this version lacks keeps its slot until another is equipped there.
void PerksManagerSO::MendSlots(std::string& mended) {
    std::vector<std::string> equipped;
    for (auto& slot : perkSlots) {
        std::string id = slot ? slot->SavedPerk() : "";
        if (id.empty()) continue;
        if (!Contains(equipped, id)) {
            equipped.push_back(id);
        } else {
            slot->Forget();
            mended += fmt::format(" slot {}", slot->index);
        }
    }
    for (auto& [id, perk] : dicPerks.entries) GetPerkSave(id)->Equipped = Contains(equipped, id);
}

int PerksManagerSO::GetSlotIndex(const Ref<PerkSO>& perk) const {
    auto slot = std::ranges::find_if(perkSlots, [&](auto& one) { return one && one->EquippedPerk() == perk; });
    return slot == perkSlots.end() ? 0 : (*slot)->index;
}

std::string PerksManagerSO::GetAlert(const PerkSO& perk) { return "Hero/Perks/" + perk.Id; }

void PerksManagerSO::ListenTo(PerkSO& perk) {
    perk.OnUnlock.Register(this, [alert = GetAlert(perk)] { KV_AlertManager::AddAlert(alert); });
    perk.OnAddCards.Register(this, [this](const Ref<PerkSO>& which) { SavePerks(); OnAddCardsPerk.Raise(which); });
    perk.OnLevelUpgradeWithInfo.Register(this, [this](const Ref<PerkSO>& which, int cards) {
        SavePerks();
        OnUpgradePerk.Raise(which);
        OnUpgradePerkWithInfo.Raise(which, cards);
    });
    perk.OnActive.Register(this, [this](const Ref<PerkSO>& which) { ++amountUsed; OnAnyPerkActive.Raise(which); });
}

Ref<PerkSO> PerksManagerSO::GetPerkByID(std::string_view id) {
    if (dicPerks.entries.empty()) BuildPerkCatalog();
    return id.empty() ? nullptr : dicPerks.Get(std::string(id));
}

const PerksManagerSO::Perks& PerksManagerSO::GetPerksByRarity(Rarity rarity) const {
    static const Perks none;
    const Perks* found = dicPerksRarity.Find(rarity);
    return found ? *found : none;
}

PerksManagerSO::Perks PerksManagerSO::GetStoreCandidatesByRarity(Rarity rarity) {
    if (dicPerks.entries.empty()) BuildPerkCatalog();
    return GetPerksByRarity(rarity);
}

Ref<PerkSO> PerksManagerSO::GetRandomPerkByRarity(Rarity rarity) const { return KV_Utility::RandomElement(GetPerksByRarity(rarity)); }

PerksManagerSO::Perks PerksManagerSO::GetRandomPerksByRarity(Rarity rarity, int amount) const {
    Perks drawn;
    for (int i = 0; i < amount; ++i)
        if (auto perk = GetRandomPerkByRarity(rarity)) drawn.push_back(perk);
    return drawn;
}

int PerksManagerSO::GetAmountPerksLevelByRarity(Rarity rarity, int level) const {
    return int(std::ranges::count_if(GetPerksByRarity(rarity), [&](auto& perk) { return perk->Level() >= level; }));
}

std::shared_ptr<PerkSave> PerksManagerSO::GetPerkSave(const std::string& id) {
    auto& record = perksSave[id];
    if (!record) record = std::make_shared<PerkSave>();
    return record;
}

void PerksManagerSO::SavePerks() { save->Set("PerksSave", perksSave); }

void PerksManagerSO::SetAutoOn(bool isOn) {
    autoOn = isOn;
    save->Set("AutoOn", isOn);
}
