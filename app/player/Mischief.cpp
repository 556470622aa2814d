#include "app/player/Mischief.h"
#include "app/console/AllCommands.h"
#include "app/player/Autoplay.h"
#include "app/player/Child.h"
#include "engine/data/Content.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/services/Ads.h"
#include "engine/services/Consent.h"
#include "engine/system/Random.h"
#include "engine/time/GameClock.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/KV_GameState.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/tabs/TabData.h"
#include "game/startup/intro/BuildScenes.h"
#include <cmath>

static constexpr int lives = 3;
static constexpr double frame = 1.0 / 30;

static bool Happens(double share) { return Random::Share() < share; }

/// From 1 to most, and more often little than much.
static double Some(double most) { return std::pow(most, Random::Share()); }

static void Command(std::string_view name, double value) { AllCommands::Run(fmt::format("{} {}", name, int(value))); }

/// With whatever he may have by then.
void Mischief::BeginSomewhere(Application& game) {
    if (Happens(0.8)) AllCommands::Run("skip_tutorials");
    if (Happens(0.9)) Command("load_level", Some(400));
    game.Run(1);
    Command("raise_stats", Happens(0.5) ? 5 * GameBoxHelper::CurrentLevel() : Some(300));
    for (auto* purse : {"add_ingots", "add_food", "add_material", "add_lab", "add_radio", "add_money"})
        if (Happens(0.7)) Command(purse, Some(1e6));
    if (Happens(0.2)) Command("add_coupons", Some(100));  // else he watches videos
    for (auto [has, most] : {std::pair("recruit", 20), {"give_perks", 50}, {"grow_camp", 12}, {"open_challenges", 5}, {"finish_quests", 60}, {"begin_buildings", 1}})
        if (Happens(0.7)) Command(has, Some(most));
    if (Happens(0.4)) Command("open_map", Some(12)), Command("send_expeditions", 3);
    if (Happens(0.3)) Command("play_challenge", Random::Range(1, 4));
    else if (Happens(0.1)) Command("play_train", 0);
}

void Mischief::MakeServicesMoody() {
    for (auto* posters : Statics<Content>().All<AdPosters>()) posters->watchSeconds = Random::Range(0.1f, 1.f);
    for (auto* request : {"ads.load", "ads.show", "ads.watch", "store.start", "store.buy"})
        if (Happens(0.5))
            Services::Script({.to = request, .delaySeconds = Random::Range(0.f, 8.f), .failure = Happens(0.2) ? ServiceError::Request : ServiceError::None, .times = Random::Range(1, 5)});
}

void Mischief::PlayPrank(Application& game) {
    double seconds = Some(1e5), what = Random::Share();
    static const std::vector<const char*> products = {"Skip10", "IngotsS", "SpeedWeek", "LevelMultiplier", "ChallengeMultiplier", "SpinsWheelOfFortune"};
    auto all = KV_Currency::All();
    auto tabs = Statics<Content>().All<TabData>();
    if (Happens(0.5)) GameBoxHelper::GetCurrency(Currency::Coupon)->SetValue(RewardManager::IsWatching());  // he has none, and then gets one too late
    else if (what < 0.2) Random::Pick(all)->Earn(Random::Range(1, 4));
    else if (what < 0.4) Random::Pick(tabs)->RequestOpen();
    else if (what < 0.5) AllCommands::Run(fmt::format("buy {}", Random::Pick(products)));
    else if (what < 0.8) Statics<GameClock>().Pass(seconds);
    else if (what < 0.9) game.Pause(true), Statics<GameClock>().Pass(seconds), game.Pause(false);
    else MakeServicesMoody();
}

void Mischief::Play(std::uint64_t seed, const std::filesystem::path& data, Books& books) {
    std::filesystem::remove_all(data);
    ApplicationOptions options{.data = data, .seed = seed, .simulated = DateTime::Parse("2026-01-05T08:00:00")};
    for (int life = 0; life < lives; ++life) {
        Application game(options);
        Statics<ConsentService>().AnswerForPlayer();
        game.LoadScene(BuildScenes::GetFirst());
        game.Run(0.1);
        if (life == 0) {
            while (TheRun().gameState->GetValue() != KV_GameState::Playing && Time::Unscaled() < 30) game.Run(0.1);
            BeginSomewhere(game);
        }
        books.Open(fmt::format("seed {}, life {}", seed, life + 1), life > 0);
        MakeServicesMoody();
        double who = Random::Share();
        if (who < 0.7) Child::Begin();
        if (who > 0.4) Autoplay::Begin();
        for (double left = Random::Range(20, 90); left > 0 && !game.HasQuit(); left -= frame) {
            game.Step(frame);
            books.Look();
            if (Happens(RewardManager::IsWatching() ? 0.03 : 0.01)) PlayPrank(game), books.Skip();
        }
        if (Happens(0.7)) Statics<PreferenceFile>().CommitForGood();  // killed: what comes now leaves no trace
        options.simulated = Time::DeviceNow();
        options.away = TimeSpan::FromSeconds(Happens(0.5) ? 0 : Some(1e6));
    }
    std::filesystem::remove_all(data);
}
