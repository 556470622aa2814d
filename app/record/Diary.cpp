/*
 * Prints a log of the player's progress, one line for each event, with the unscaled time in
 * seconds. Listen hooks into the level and spending events, while OnFrame measures the fight in
 * each frame and twice a second looks through the world for what is new. What WatchFight measures,
 * together with the allies' share, goes into the lines that EndLevel writes. Finds go through
 * Meet, which writes each of them once.
 */
#include "app/record/Diary.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/shared/SharedEvent.h"
#include "engine/time/Time.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/analytics/SpendResourceInfoTrackSO.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/hero/HeroData.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/sidegames/slots/UIPopupSlotMachine.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "game/sidegames/wheel/UIWheelOfFortune.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"
#include <fmt/format.h>
#include <algorithm>
#include <cstdio>
#include <utility>

void Diary::Begin() {
    SceneObject& object = TheWorld().Create("Diary");
    TheWorld().Keep(object);
    object.Add<Diary>().Listen();
}

void Diary::Write(const std::string& text) { std::printf("diary: %.0f %s\n", Time::Unscaled(), text.c_str()); }

void Diary::Listen() {
    // An event that the content doesn't have is passed over in silence, and its lines are then
    // missing from the log.
    auto listen = [this](const char* event, auto does) {
        if (auto* found = Statics<Content>().Find<SharedVoidEvent>(event)) found->Register(this, does);
    };
    listen("OnLevelStart", [this] { leastHealth = 1; fought = 0; });
    listen("OnLevelWin", [this] { EndLevel(true); });
    listen("OnLevelLose", [this] { EndLevel(false); });
    for (auto* spending : Statics<Content>().All<SpendResourceInfoTrackSO>())
        spending->OnSpendResource.Register(this, [](const SpendInfo& info) {
            Write(fmt::format("spent {} {} {}/{}", info.Name, info.Amount, info.Placement, info.PlacementDetail));
        });
}

/// Measures how long a giant fought, and how fast the hero fell after he last had half of his health: in true seconds, without
/// pauses.
void Diary::WatchFight() {
    auto* hero = TheWorld().Find<PlayerController>();
    if (!hero) return;
    float health = hero->health->PercentHealth();
    fought += Time::Delta();
    leastHealth = std::min(leastHealth, health);
    // A return to half health starts the count again: after 3 seconds at 40 percent, a heal to 50
    // sets it to 0, so EndLevel reports just the last fall.
    sinceHalf = health >= 0.5f ? 0 : sinceHalf + Time::Delta();
    auto& boss = TheBattle().finalBoss->View();
    auto* enemy = boss ? boss->Get<EnemyController>() : nullptr;
    if (!enemy || enemy->IsPresenting()) return;
    if (enemy->Died() || enemy->CurrentState() == EnemyState::Escaping) return EndGiant();
    giant = boss->name;
    giantSeconds += Time::Delta();
}

// Writes one line for a giant: his name is emptied with it, so the calls that follow, from
// WatchFight while he lies dead or from EndLevel, do nothing.
void Diary::EndGiant() {
    if (!giant.empty()) Write(fmt::format("giant {} {:.1f}", std::exchange(giant, ""), std::exchange(giantSeconds, 0)));
}

/// Writes how a level ended: result, level, the hero's least health in percent, the damage a second of hero and allies, the
/// hero's health and weapon, the allies' share of all damage in percent, and the seconds of the fight.
void Diary::EndLevel(bool isWon) {
    auto* level = Statics<Content>().Find<SharedInt>("CurrentLevel");
    auto* hero = TheWorld().Find<PlayerController>();
    // A giant who still stands when the level ends, as when the hero falls, gets his line here.
    EndGiant();
    if (hero && hero->CurrentState() == PlayerState::Dead) Write(fmt::format("fell {:.2f}", sinceHalf));
    const char* end = !isWon ? "lost" : leastHealth < narrow ? "nearly-lost" : "won";
    double damage = hero ? double(hero->attack->GetTotalDPSAttack()) : 0, health = hero ? double(hero->health->TotalHealth()) : 0;
    // TakePercent empties its sums, so a second call here would give 0.
    Write(fmt::format("{} {} {:.0f} {:.4g} {:.4g} {} {:.0f} {:.0f}", end, level ? level->GetValue() : 0, leastHealth * 100,
                      damage, health, EnumName(WeaponManager::Primary()), alliesShare.TakePercent(), fought));
}

void Diary::Meet(const std::string& kind, std::string_view name) {
    // The kind is part of the key: a name met as an enemy is written again as a boss.
    if (met.insert(fmt::format("{} {}", kind, name)).second) Write(fmt::format("new {} {}", kind, name));
}

void Diary::ListenToExpeditions() {
    auto* manager = TheWorld().Find<ExpeditionManager>();
    // The manager may not exist yet, so each look tries again. The flag is set after the manager
    // is found, as otherwise the listeners would never be registered; without the flag, each look
    // would register them once more.
    if (!manager || std::exchange(hearsExpeditions, true)) return;
    auto tell = [](const char* what) {
        return [what](const Saved<Expedition>& one) {
            double minutes = one->Duration().GetTotalMinutes();
            Write(fmt::format("expedition {} {} {} {:.0f}", what, EnumName(one->Rank), EnumName(one->Place), minutes));
        };
    };
    manager->onStartExpedition.Register(this, tell("left"));
    manager->onCollectExpedition.Register(this, tell("claimed"));
}

/// Expeditions that open together with the map only count once the player can see it.
void Diary::LookAtMap() {
    auto* map = Statics<Content>().Find<TabData>("MapTab");
    auto* manager = TheWorld().Find<ExpeditionManager>();
    if (!map || map->IsLocked() || !manager) return;
    for (auto& expedition : manager->ActiveExpeditions()) Meet("danger", EnumName(expedition->Rank));
}

void Diary::LookAround() {
    for (auto* enemy : TheWorld().FindAll<EnemyController>())
        if (enemy->GetEnemyType() == EnemyType::Common) Meet("enemy", enemy->GetObject().name);
    if (auto& place = Surroundings::Get().GetLandscape()) Meet("place", place->name);
    if (auto* boss = Statics<Content>().Find<SharedSceneObject>("FinalBoss"); boss && boss->GetValue()) Meet("boss", boss->GetValue()->name);
    LookAtSections();
}

void Diary::LookAtSections() {
    for (auto* tab : Statics<Content>().All<TabData>()) {
        if (tab->IsOpen()) {
            Meet("system", tab->name);
            // try_emplace keeps the time of the first look at an open tab. On closing, extract
            // takes it out, and it gives nothing for a tab that wasn't open. So a tab first seen
            // at 100 and found closed at 130 makes one line, "after 30".
            visits.try_emplace(tab->name, Time::Unscaled());
        } else if (auto visit = visits.extract(tab->name)) {
            Write(fmt::format("left {} after {:.0f}", tab->name, Time::Unscaled() - visit.mapped()));
        }
    }
}

void Diary::LookAtSideGames() {
    // Wheel and slots can exist while closed, so they must be open to count; the train counts as
    // soon as its manager exists.
    if (auto* wheel = TheWorld().Find<UIWheelOfFortune>(); wheel && wheel->IsOpen()) Meet("system", "Wheel");
    if (auto* slots = TheWorld().Find<UIPopupSlotMachine>(); slots && slots->IsOpen()) Meet("system", "Slots");
    if (TheWorld().Find<TD_TrainDetourManager>()) Meet("system", "Train");
}

void Diary::LookAtBelongings() {
    if (!WeaponManager::HasInstance()) return;
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons()) if (EquipmentsManager::HaveWeapon(weapon)) Meet("weapon", EnumName(weapon));
    for (auto* hero : Statics<Content>().All<HeroData>()) if (!hero->Locked()) Meet("hero", hero->name);
    auto& roster = TheAllies().roster;
    if (!roster->Initialized()) return;
    for (int kind : roster->collection->AlliesUnlocked()) Meet("ally", std::to_string(kind));
}

void Diary::LookWhatWaits() {
    // Before untilSettled the flag stays untouched; the first look after it sets the flag and
    // writes, and later ones return. If no unlocked tab has an alert, the line is just "waits".
    if (Time::Unscaled() < untilSettled || std::exchange(hasSettled, true)) return;
    std::string waiting;
    for (auto* tab : Statics<Content>().All<TabData>())
        if (!tab->Alert.empty() && !tab->IsLocked() && KV_AlertManager::HasAlert(tab->Alert)) waiting += " " + tab->name;
    Write("waits" + waiting);
}

void Diary::OnFrame() {
    // Runs in each frame because it adds up frame times; the rest searches the world and the
    // content, so it waits for the half second. Unscaled time keeps the looks going while the game
    // is slowed or stopped.
    WatchFight();
    untilLook -= Time::UnscaledDelta();
    if (untilLook > 0) return;
    untilLook = 0.5f;
    alliesShare.Look(*this);
    ListenToExpeditions();
    LookAround();
    LookAtMap();
    LookAtSideGames();
    LookAtBelongings();
    LookWhatWaits();
}
