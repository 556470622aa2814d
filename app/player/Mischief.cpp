/*
 * Plays three lives for one seed in the same data folder, so that each restart goes on from what
 * the last life saved. Play builds an Application for each life, lets the books listen to it and
 * hands both to PlayLife, which mixes pranks into the frames and has the books look after each
 * frame. What the test gives or takes by itself is followed by books.Skip; pranks that use the
 * game's own ways are left for the next Look to judge. The choices are random draws, so a draw
 * added, removed or moved changes what a seed plays.
 */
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
#include "game/progression/challenges/ChallengeManager.h"
#include "game/startup/intro/BuildScenes.h"
#include <cmath>

static constexpr int lives = 3;
static constexpr double frame = 1.0 / 30;
static constexpr int allIsOpen = 130;  // the level from which on every feature is unlocked

static bool Happens(double share) { return Random::Share() < share; }

/// A random number from 1 to `most`; small ones are more likely.
static double Some(double most) { return std::pow(most, Random::Share()); }

static void Command(std::string_view name, double value) { AllCommands::Run(fmt::format("{} {}", name, int(value))); }

/// Starts at a random level, with random possessions that a player may have there.
void Mischief::BeginSomewhere(Application& game) {
    if (Happens(0.8)) AllCommands::Run("skip_tutorials");
    // Some(400) favours low levels: half of its results are below 20, the root of 400. The other
    // branch starts at allIsOpen, which gives OpenWindow its turn, as that does nothing below this
    // level.
    if (Happens(0.9)) Command("load_level", Happens(0.5) ? Some(400) : Random::Range(allIsOpen, 400));
    // The level is read next, so the loaded one first gets a second to take effect.
    game.Run(1);
    Command("raise_stats", Happens(0.5) ? 5 * TheRun().Level() : Some(300));
    for (auto* purse : {"add_ingots", "add_food", "add_material", "add_lab", "add_radio", "add_money"})
        if (Happens(0.7)) Command(purse, Some(1e6));
    if (Happens(0.2)) Command("add_coupons", Some(100));  // without coupons he watches videos
    const std::pair<const char*, int> belongings[] = {{"recruit", 20}, {"give_perks", 50}, {"grow_camp", 12},
                                                      {"open_challenges", 5}, {"finish_quests", 300}, {"begin_buildings", 1}};
    for (auto [has, most] : belongings)
        if (Happens(0.8)) Command(has, Some(most));
    if (Happens(0.4)) {
        Command("open_map", Some(12));
        Command("send_expeditions", 3);
    }
    if (Happens(0.1)) Command("play_train", 0);
}

void Mischief::MakeServicesMoody() {
    RewardManager::Instance()->StopGlobalCooldown();  // so that he can watch more videos
    // Videos of a second at most fit many times into a life of 20 to 90 seconds.
    for (auto* posters : Statics<Content>().All<AdPosters>()) posters->watchSeconds = Random::Range(0.1f, 1.f);
    for (auto* request : {"ads.load", "ads.show", "ads.watch", "store.start", "store.buy"})
        if (Happens(0.5)) {
            float delay = Random::Range(0.f, 8.f);
            ServiceError failure = Happens(0.2) ? ServiceError::Request : ServiceError::None;
            Services::Script({.to = request, .delaySeconds = delay, .failure = failure, .times = Random::Range(1, 5)});
        }
}

/// Opens a random window, without looking for its button.
static void OpenWindow() {
    // The event opens a window without its button, so at lower levels it could show a feature that
    // is still locked.
    if (TheRun().Level() < allIsOpen) return;
    auto openers = Statics<Content>().All<SharedVoidEvent>();
    std::erase_if(openers, [](auto* event) { return !event->name.starts_with("Open"); });
    Random::Pick(openers)->Raise();
}

/// Enters a random challenge, which costs a key, or a coupon or a video if there are no keys left.
static void EnterChallenge() {
    if (!ChallengeManager::HasInstance()) return;
    auto challenge = Random::Pick(ChallengeManager::Instance()->configuration->Challenges);
    if (!challenge->IsLocked()) ChallengeManager::Instance()->EnterChallenge(challenge, {});
}

void Mischief::PlayPrank(Application& game, Books& books) {
    // Up to 100000 seconds, nearly 28 hours, so the day can change; half of the draws stay under
    // 316 seconds.
    double seconds = Some(1e5);
    static const std::vector<const char*> products = {"Skip10", "IngotsS", "SpeedWeek", "LevelMultiplier", "ChallengeMultiplier", "SpinsWheelOfFortune"};
    auto all = KV_Currency::All();
    auto tabs = Statics<Content>().All<TabData>();
    switch (Random::Range(0, 15)) {
        // CheckPurses could take this gift for a fault, so the books skip it. Skip drops the whole
        // entry, but the last Look has just emptied that, so nothing of the game's own is lost.
        case 0: Random::Pick(all)->Earn(Random::Range(1, 4)); return books.Skip();
        case 1: return Random::Pick(tabs)->RequestOpen();
        case 2: case 3: return OpenWindow();
        case 4: return EnterChallenge();
        case 5: case 6: return AllCommands::Run("win");
        case 7: return AllCommands::Run(fmt::format("buy {}", Random::Pick(products)));
        case 8: return Statics<GameClock>().Pass(seconds);
        case 9: game.Pause(true); Statics<GameClock>().Pass(seconds); return game.Pause(false);
        case 10: return MakeServicesMoody();
        default:  // takes all coupons away, or gives one too late, while a video is already playing
            GameBoxHelper::GetCurrency(Currency::Coupon)->SetValue(RewardManager::IsWatching());
            books.Skip();
    }
}

void Mischief::PlayLife(Application& game, Books& books, bool isFirst) {
    game.Run(0.1);
    // Later lives don't skip: the books still hold the values from before the restart, so the
    // first Look compares them with what was loaded and finds a lost level or currency.
    if (isFirst) {
        while (!TheRun().IsPlaying() && Time::Unscaled() < 30) game.Run(0.1);
        BeginSomewhere(game);
        books.Skip();
    }
    MakeServicesMoody();
    // One draw decides for both, so somebody always plays: below 0.4 the child alone, from there
    // to 0.7 both, above that Autoplay alone.
    double who = Random::Share();
    if (who < 0.7) Child::Begin();
    if (who > 0.4) Autoplay::Begin();
    for (double left = Random::Range(20, 90); left > 0 && !game.HasQuit(); left -= frame) {
        // At 30 frames a second this makes a prank about every 2 seconds, and about every second
        // during a video.
        if (Happens(RewardManager::IsWatching() ? 0.03 : 0.015)) PlayPrank(game, books);
        game.Step(frame);
        books.Look();
    }
}

void Mischief::Play(std::uint64_t seed, const std::filesystem::path& data, Books& books) {
    std::filesystem::remove_all(data);
    // Seven seeds in a row cover all days of the week: seed 137 starts 4 days later, as 137 % 7 is
    // 4.
    const DateTime today = *DateTime::Parse("2026-01-05T08:00:00") + TimeSpan::FromDays(double(seed % 7));  // some days have the fair
    ApplicationOptions options{.data = data, .seed = seed, .simulated = today};
    for (int life = 0; life < lives; ++life) {
        Application game(options);
        Statics<ConsentService>().AnswerForPlayer();
        game.LoadScene(BuildScenes::GetFirst());
        books.Open(fmt::format("seed {}, life {}", seed, life + 1));
        PlayLife(game, books, life == 0);
        if (Happens(0.7)) {
            Statics<PreferenceFile>().CommitForGood();  // killed: nothing after this is saved
        } else {
            game.Quit();
            books.Look();
        }
        // The next life starts at the time this one reached, with either no absence or one of up
        // to 1e6 seconds, about eleven and a half days.
        options.simulated = Time::DeviceNow();
        options.away = TimeSpan::FromSeconds(Happens(0.5) ? 0 : Some(1e6));
    }
    std::filesystem::remove_all(data);
}
