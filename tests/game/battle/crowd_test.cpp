// What a crowded battle costs: once it runs, no shot and no hit asks for memory.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Application.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include <atomic>
#include <cstdlib>

static std::atomic<int> allocations = 0;

#if !__has_feature(address_sanitizer)  // the sanitizer brings its own
void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
#endif

TEST(CrowdTest, ShotsAndHitsTakeNoMemory) {
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    auto& content = Statics<Content>();
    content.Find<EnemyStatConfigurationData>("UndeadHealth")->BaseValue = 1e12f;  // so that they stay
    content.Find<EnemyStatConfigurationData>("UndeadDamage")->BaseValue = 0;
    game.LoadScene("05_Main");
    Statics<PreferenceFile>().CommitForGood();  // saving takes memory, and comes by the real clock
    game.Run(8);
    TheWorld().Find<KV_AlertManager>()->SetEnabled(false);  // it raises OnAsk() twice a second, and the answers take memory
    auto* hero = TheWorld().Find<PlayerController>();
    Vector3 here = hero->GetObject().GetPosition();
    for (int i = 0; i < 300; ++i) content.Find<Template>("Undead")->Instantiate(here + Vector3(-2 + i % 5, 0, 4 + float(i / 5) * 0.7f));
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons()) {
        TheHero().equippedWeapon->SetValue(WeaponManager::GetWeaponData(weapon));
        game.Run(5);
        int before = allocations;
        game.Run(2);
        EXPECT_LT(allocations - before, 20) << EnumName(weapon) << ", in 60 frames";
    }
    EXPECT_EQ(hero->CurrentState(), PlayerState::Attacking);
}
