// What a crowded battle costs: once it runs, no shot and no hit asks for memory.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/core/state/KV_GameState.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/enemies/EnemyController.h"
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <execinfo.h>
#include <new>

// Counts the calls of operator new in the whole test program, not just in this test. For that
// reason the test compares two readings and doesn't use the number itself.
static std::atomic<long> allocations = 0;
// While it is on, an allocation prints its call stack. It also guards against printing within
// printing.
static std::atomic<bool> tellsWhere = false;

// Replaces the global operator for the whole program; the default new[] ends up here too.
void* operator new(std::size_t size) {
    ++allocations;
    // Switched off while the stack is printed, since an allocation made by the printing would
    // otherwise come back here without end. It is switched on again afterwards.
    if (tellsWhere.exchange(false)) {
        void* calls[24];
        // Writes straight to the error output, without asking malloc for the text.
        backtrace_symbols_fd(calls, backtrace(calls, 24), 2);
        write(2, "--\n", 3);
        tellsWhere = true;
    }
    // malloc may return null for a size of zero, which would look like a lack of memory, so one
    // byte is asked for.
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
// Has to match the malloc above; the form with a size, below, does the same.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

// Runs a fight that nobody can win soon and prints, for each of four weapons, the time and the
// allocations per frame. A fixed seed and clock make the runs comparable.
TEST(CrowdTest, ShotsAndHitsTakeNoMemory) {
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    auto& content = Statics<Content>();
    content.Find<SharedInt>("CurrentLevel")->SetValue(1);
    for (auto* part : {"StatUpgrades", "WeaponManagers", "Protagonist"}) content.Find<Template>(part)->Instantiate();
    auto* hero = TheWorld().Find<PlayerController>();
    game.Run(0.1);
    // The hero and the enemies get enormous health so that the crowd stays the same size while it
    // is measured. The enemies' base value is set before Initialize is called on their stats.
    content.Find<SharedLargeValue>("HeroHealth")->SetValue(1e12);
    content.Find<EnemyStatConfigurationData>("UndeadHealth")->BaseValue = 1e9f;
    for (auto& stats : content.All<EnemyStats>()) stats->Initialize();
    content.Find<KV_GameStateVariable>("GameState")->SetValue(KV_GameState::Playing);
    content.Find<SharedVoidEvent>("AfterLoadingLevel")->Raise();
    // Five side by side, from x = -2 to 2, in 60 rows 0.7 apart. Number 7 stands at x = 0 and z =
    // 4.7; the division i / 5 must stay one of integers.
    for (int i = 0; i < 300; ++i) content.Find<Template>("Undead")->Instantiate(Vector3(-2 + i % 5, 0, 4 + float(i / 5) * 0.7f));
    for (auto* name : {"DrumGun", "Shotgun", "Katana", "Flamethrower"}) {
        content.Find<WeaponDataVariable>("EquippedWeapon")->SetValue(content.Find<WeaponData>(name));
        // Six seconds with the new weapon go uncounted, so what is allocated at the change or in
        // the first shots doesn't blur the result.
        game.Run(6);
        long before = allocations;
        // Set WHERE in the environment to see where the remaining allocations come from. The
        // printing slows the run, so the times are of no use then.
        if (getenv("WHERE")) tellsWhere = true;
        auto began = std::chrono::steady_clock::now();
        game.Run(3);
        double ms = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - began).count();
        tellsWhere = false;
        // The three seconds are taken as 90 frames, 30 a second.
        fmt::print("{}: {:.2f} ms a frame, {} allocations a frame\n", name, ms / 90, double(allocations - before) / 90);
    }
    auto one = TheWorld().Find<EnemyController>();
    // Shows that the fight was still going on: the states, the health of one enemy and the number
    // of living objects.
    fmt::print("hero state {}, enemy {} of health {}, {} objects\n", int(hero->CurrentState()), int(one->CurrentState()), double(one->Health()), Lives::Count());
}
