// Compares perks, weapons, allies or tiers: loads a saved game and lets its hero fight with one after the other.
//   ashwalk_trial perks|weapons|allies|tiers FOLDER TOO_FAR
// FOLDER has the saved progress; the fights are TOO_FAR levels beyond it. Each line of the output has these values:
//   name and rarity;
//   how many plain zombies were killed in a minute, counted by damage;
//   the damage a second of each ally to a giant, or what the weapon's card promises, in percent of the hero's attack;
//   the average seconds of normal fights with it, levels won, and number of fights;
//   the hero's least health, and the allies' share of the damage, 0 to 1.
// tools/alone makes tables of them. The environment can name a selection, ONLY=name,name, and the number of FIGHTS.
#include "app/console/AllCommands.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/services/Consent.h"
#include "engine/system/Application.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameState.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/startup/intro/BuildScenes.h"
#include "game/ui/windows/UIWindow.h"
#include <array>
#include <cstdio>
#include <map>

namespace {

constexpr double frame = 1.0 / 30;

template <class T>
T& Get(std::string_view name) { return *Statics<Content>().Find<T>(name); }

/// Counts the damage to enemies, in units of a plain zombie's health at that level; not what goes beyond their health. Damage to
/// giants, who have as much health as a crowd, is counted apart.
class Toll {
public:
    void Begin(int level) { unit = double(Get<EnemyStatConfigurationData>("UndeadHealth").GetValueAt(level)); by = {}; giants = 0; }
    double By(DamageOrigin origin) const { return by[std::size_t(origin)]; }
    double OfGiants() const { return giants * unit; }

    void Look() {  // called in each frame, as new enemies come
        for (auto* one : TheWorld().FindAll<EnemyController>()) {
            auto& [who, hasLeft] = left[one];
            hasLeft = one->Died() || !one->GetObject().IsActive() ? 0 : double(one->Health());
            if (!std::exchange(who, one)) Hear(*one, hasLeft);  // a new enemy, maybe at the address of one that is gone
        }
    }

private:
    void Hear(EnemyController& enemy, double& hasLeft) {
        enemy.Get<DamageController>()->Register(&enemy, [this, &enemy, &hasLeft](const DamageInfo& hit) {
            double taken = std::min(double(hit.Damage()), hasLeft);
            hasLeft -= taken;
            (enemy.IsBoss() ? giants : by[std::size_t(hit.Origin())]) += taken / unit;
        });
    }

    std::map<EnemyController*, std::pair<Ref<EnemyController>, double>> left;
    std::array<double, 3> by{};
    double unit = 1, giants = 0;
};

/// As long as this object exists, the hero's weapon does no damage, and he can't be killed. With alliesToo, his allies do no
/// damage either.
class Spectator {
public:
    explicit Spectator(bool alliesToo) {
        if (alliesToo) dampener = 1e30f;
        Disarm(weapon->AttackConfiguration);
        for (auto& one : weapon->AttackConfigurations) Disarm(one);
    }
    ~Spectator() {
        weapon->AttackConfiguration = attack;
        weapon->AttackConfigurations = attacks;
        health.SetValue(had);
        dampener = hadDampener;
    }
    void Heal() { health.SetValue(1e200); }  // to be called when a level has begun

private:
    static void Disarm(AttackConfiguration& one) { one.DamageMultiplier = one.DamageMultiplierPerTick = 1e-30f; }

    Ref<WeaponData> weapon = WeaponManager::GetWeaponData(WeaponManager::Primary());
    AttackConfiguration attack = weapon->AttackConfiguration;
    std::vector<AttackConfiguration> attacks = weapon->AttackConfigurations;
    SharedLargeValue& health = Get<SharedLargeValue>("HeroHealth");
    LargeValue had = health.GetValue();
    float& dampener = TheAllies().roster->damageDampener;
    float hadDampener = dampener;
};

class Trial {
public:
    Trial(const std::string& folder, int tooFar) : game(Options(folder)) {
        Statics<ConsentService>().AnswerForPlayer();
        game.LoadScene(BuildScenes::GetFirst());
        while (Get<KV_GameStateVariable>("GameState").GetValue() != KV_GameState::Playing && Time::Unscaled() < 60) game.Run(0.1);
        AllCommands::Run("skip_tutorials");
        level = TheRun().currentLevel->GetValue() + tooFar;
        Object& listener = Get<SharedInt>("CurrentLevel");
        TheRun().onLevelWin->Register(&listener, [this] { isOver = isWon = true; });
        TheRun().onLevelLose->Register(&listener, [this] { isOver = true; });
        // Ends all boosts: else what is tried first would seem the best.
        for (auto* boost : Statics<Content>().All<BoostSO>()) boost->StopBoost();
        for (auto* boost : Statics<Content>().All<Speed2XBoost>()) boost->PauseBoost();
        Fight(level, 240);  // not counted, since the first level after a night is easier
    }

    void TryPerks() {
        ThePerks().SetAutoOn(true);
        for (auto* perk : Statics<Content>().All<PerkSO>()) {
            if (!IsWanted(perk->name)) continue;
            Carry(*perk);
            double felled = Watch(false, 60);
            Tell(perk->name, EnumName(perk->rarity), felled);
        }
    }

    void TryWeapons() {
        int had = WeaponManager::GetWeaponLevel(WeaponManager::Primary());
        for (WeaponSet weapon : WeaponManager::ProtagonistWeapons()) {
            if (!IsWanted(EnumName(weapon))) continue;
            AllCommands::Run(fmt::format("take_weapon {}", EnumName(weapon)));
            AllCommands::Run(fmt::format("improve_weapon {}", had));
            double promised = 100 * double(WeaponManager::GetStrength(weapon).GetDPS());
            Tell(std::string(EnumName(weapon)), EnumName(WeaponManager::GetWeaponData(weapon)->Rarity), -1, promised);
        }
    }

    /// Replaces the allies by eight of one kind, for each kind.
    void TryAllies() {
        auto& roster = *TheAllies().roster;
        ThePerks().SetAutoOn(false);
        for (auto& kind : roster.allies) {
            if (!IsWanted(kind->name)) continue;
            for (auto& ally : std::vector(roster.AlliesSlot())) {
                roster.MoveStorage(ally);
                roster.DiscardAlly(ally);
            }
            roster.ConfirmDiscard();
            for (int place = 0; place < 8; ++place) {
                roster.CloneAlly({.IndexAlly = roster.GetIndexAlly(kind), .Tier = 2}, true);
                roster.PutAllyInSlot(roster.AlliesStorage().back(), place);
            }
            double felled = Watch(true, 45), taken = FightGiants();
            Tell(kind->name, EnumName(kind->Rarity), felled, taken);
        }
    }

    /// Tries the player's own allies as they are, then one tier higher, then two.
    void TryTiers() {
        ThePerks().SetAutoOn(false);
        for (int more = 0; more < 3; ++more) {
            double felled = Watch(true, 45), taken = FightGiants();
            Tell(fmt::format("{}_more", more), "Tiers", felled, taken);
            for (auto& ally : TheAllies().roster->AlliesSlot()) ++ally->Tier;
        }
    }

private:
    static ApplicationOptions Options(const std::string& folder) {
        ApplicationOptions options{.seed = 5, .simulated = DateTime::Parse("2027-01-04T08:00:00")};
        options.data = folder;
        return options;
    }

    static bool IsWanted(std::string_view name) {
        const char* only = std::getenv("ONLY");
        return !only || fmt::format(",{},", only).find(fmt::format(",{},", name)) != std::string::npos;
    }

    /// Equips a single perk, at the highest level that the player has among perks of the same rarity.
    static void Carry(PerkSO& perk) {
        int highest = 1;
        for (auto* other : Statics<Content>().All<PerkSO>())
            if (other->Unlocked() && other->rarity == perk.rarity) highest = std::max(highest, other->Level());
        for (auto& slot : ThePerks().perkSlots) if (slot->IsOccupied()) slot->Unequip();
        auto record = std::make_shared<PerkSave>();
        record->Level = highest;
        record->AmountCard = 1;
        perk.Initialize(record);
        ThePerks().perkSlots.front()->Equip(&perk);
    }

    void Begin(int which) {
        AllCommands::Run(fmt::format("load_level {}", which));
        game.Run(1);
        toll.Begin(which);
        isOver = isWon = false;
    }

    /// Runs one frame, and closes all windows that open over the battle.
    void Step() {
        if (TheRun().gameState->GetValue() == KV_GameState::Paused)
            for (auto* window : TheWorld().FindAll<UIWindow>()) if (window->IsOpen()) window->Close();
        toll.Look();
        game.Step(frame);
    }

    void Fight(int which, double most) {
        Begin(which);
        for (least = 1, fought = 0; fought < most && !isOver; fought += frame) {
            Step();
            least = std::min(least, double(TheBattle().heroHealthShare->GetValue()));
        }
    }

    /// How many zombies are killed in a minute without the hero's weapon: by his allies, or by the perk alone.
    double Watch(bool alliesFight, double most) {
        Spectator spectator(!alliesFight);
        double felled = 0, seconds = 0;
        for (int which = level; which > level - 3; --which) {
            Begin(which);
            spectator.Heal();
            for (fought = 0; fought < most && !isOver; fought += frame) Step();
            felled += toll.By(DamageOrigin::Protagonist) + toll.By(DamageOrigin::Ally);
            seconds += fought;
        }
        return felled / seconds * 60;
    }

    static EnemyController* FindGiant() {
        for (auto* one : TheWorld().FindAll<EnemyController>()) if (one->IsBoss() && one->IsFighting() && !one->IsPresenting()) return one;
        return nullptr;
    }

    /// How much damage each ally does to a giant in a second, in percent of the hero's attack, when there are no other enemies.
    double FightGiants() {
        Spectator spectator(false);
        double taken = 0, seconds = 0;
        for (int which = level; which > level - 3; --which) {
            Begin(which);
            spectator.Heal();
            for (fought = 0; fought < 240 && !isOver && !FindGiant(); fought += frame) StepAlone();
            for (fought = 0; fought < 12 && FindGiant(); fought += frame) StepAlone();
            taken += toll.OfGiants();
            seconds += fought;
        }
        double attack = double(Get<SharedLargeValue>("HeroDamage").GetValue()) * double(TheAllies().roster->AlliesSlot().size());
        return 100 * taken / seconds / attack;
    }

    /// Runs one frame, and kills all enemies but the giant.
    void StepAlone() {
        for (auto* one : TheWorld().FindAll<EnemyController>())
            if (!one->IsBoss() && one->IsFighting()) one->Get<DamageController>()->HitDamage({DamageOrigin::Zombie, one->Health(), false});
        Step();
    }

    void Tell(const std::string& name, std::string_view rarity, double felled, double takenFromGiant = 0) {
        double seconds = 0, health = 0, byHero = 0, byAllies = 0;
        int won = 0;
        const char* wanted = std::getenv("FIGHTS");
        const int fights = wanted ? std::atoi(wanted) : 6;
        for (int i = 0; i < fights; ++i) {
            Fight(level - i % 6, 240);
            seconds += fought;
            health += least;
            won += isWon;
            byHero += toll.By(DamageOrigin::Protagonist);
            byAllies += toll.By(DamageOrigin::Ally);
        }
        if (felled < 0) felled = byHero / seconds * 60;
        std::printf("%s %s %.2f %.0f %.0f %d %d %.2f %.2f\n", name.c_str(), std::string(rarity).c_str(), felled, takenFromGiant,
                    seconds / fights, won, fights, health / fights, byAllies / std::max(1., byHero + byAllies));
        std::fflush(stdout);
    }

    Application game;
    Toll toll;
    int level = 1;
    bool isOver = false, isWon = false;
    double fought = 0, least = 1;
};

}  // namespace

int main(int count, char** words) {
    if (count != 4) {
        std::fputs("ashwalk_trial perks|weapons|allies|tiers FOLDER TOO_FAR\n", stderr);
        return 2;
    }
    Trial trial(words[2], std::atoi(words[3]));
    const std::string_view what = words[1];
    if (what == "perks") trial.TryPerks();
    else if (what == "weapons") trial.TryWeapons();
    else if (what == "allies") trial.TryAllies();
    else trial.TryTiers();
}
