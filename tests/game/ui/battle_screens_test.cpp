// The screens of a battle, driven by the same assets as in a battle, but without one.
#include "engine/services/Prompts.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/services/Service.h"
#include "engine/time/Tween.h"
#include "engine/system/Application.h"
#include "engine/view/GraphicsQuality.h"
#include "engine/view/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/world/WorldBar.h"
#include "engine/ui/world/WorldLabel.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/CameraBrain.h"
#include "engine/view/camera/VirtualCamera.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/economy/drops/KV_Drop.h"
#include "game/core/economy/CoinsToCome.h"
#include "game/level/DamageController.h"
#include "game/spare/economy/KV_PayButton.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameState.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/stats/UIUpgradeButton.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/level/BattleBoard.h"
#include "game/level/camera/CameraAutoFOV.h"
#include "game/level/camera/CameraManager.h"
#include "game/level/camera/RoomForButtons.h"
#include "game/level/camera/VirtualCameraUtils.h"
#include "game/level/display/DamagePopupManager.h"
#include "game/level/display/HealthBarsController.h"
#include "game/level/display/UIDamagePopup.h"
#include "game/level/earnings/EarnManager.h"
#include "game/level/fever/TapFeverController.h"
#include "game/level/fever/UIFever.h"
#include "game/level/fever/UITapFever.h"
#include "game/level/hud/CircleSpawner.h"
#include "game/level/hud/UIBoughtFactor.h"
#include "game/level/hud/DangerEdges.h"
#include "game/level/hud/UIButtonNewEnemy.h"
#include "game/level/hud/UIEndPanel.h"
#include "game/level/hud/UILosePanel.h"
#include "game/level/hud/UILevelCounter.h"
#include "game/level/hud/UIMultiplierButton.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/level/GameSpeed.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "tests/EnterBattle.h"
#include "tests/Find.h"
#include "tests/Finger.h"
#include <algorithm>
#include <set>
#include <vector>

namespace {

class BattleScreensTest : public testing::Test {
protected:
    Application game{{.seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};

    void SetUp() override {
        TheRun().currentLevel->SetValue(1);
        Find<Template>("StatUpgrades").Instantiate();
        Find<Template>("WeaponManagers").Instantiate();
        Find<Template>("BattleScreens").Instantiate();
        game.Run(0.1);
    }

    template <class T> static T& Only() { return *TheWorld().Find<T>(); }
    static void Raise(std::string_view event) { Find<SharedVoidEvent>(event).Raise(); }
    static KV_Currency& Money() { return Find<KV_Currency>("Money"); }
};

TEST_F(BattleScreensTest, FactorsAreOfferedAtEachFifthLevelAndToWhoLikesThem) {
    auto& stock = Find<LevelMultiplierManager>("LevelMultipliers");
    stock.offerType = LevelMultiplierManager::OfferType::Rule;
    stock.levelStartToOffer = 9;
    TheRun().currentLevel->SetValue(9);
    EXPECT_FALSE(stock.CanOffer()) << "who never took one isn't asked";
    struct { int level; bool hasWatched, isOffered; } cases[] = {
        {5, true, false}, {8, true, false}, {9, true, true}, {9, false, false}, {10, false, true}, {11, false, false}};
    for (auto [level, hasWatched, isOffered] : cases) {
        TheRun().currentLevel->SetValue(level);
        stock.SetWatchedLevelMultiplier(hasWatched);
        EXPECT_EQ(stock.CanOffer(), isOffered) << level << ' ' << hasWatched;
    }
    stock.GiveMultipliers(1);
    EXPECT_FALSE(stock.CanOffer()) << "he has one";
}

TEST_F(BattleScreensTest, AnOfferEndsWithItsLevel) {
    auto& stock = Find<LevelMultiplierManager>("LevelMultipliers");
    stock.offerType = LevelMultiplierManager::OfferType::Always;
    stock.levelStartToOffer = 9;
    stock.amountMultipliers = 8;
    TheRun().currentLevel->SetValue(10);
    TheRun().onLevelWin->Raise();
    auto& offer = Only<UIEndPanel>().levelMultiplierPanel->GetObject();
    EXPECT_TRUE(RunUntil(game, [&] { return offer.IsActive(); }));
    EXPECT_EQ(Only<UIBoughtFactor>().pack->GetText(), "8 wins ×5") << "it promises what is sold";
    TheRun().beforeLoadingLevel->Raise();  // nobody has tapped
    EXPECT_FALSE(offer.IsActive());
}

TEST_F(BattleScreensTest, TheFeverBurnsOnceTheHeroFights) {
    using State = TapFeverController::TapFeverState;
    auto& fever = Only<TapFeverController>();
    auto& isActive = *TheBattle().feverActive;
    TheRun().gameState->SetValue(KV_GameState::Playing);

    EXPECT_FALSE(fever.uITapFever->bar->IsVisible());
    for (int i = 0; i < 20; ++i) fever.Click();
    EXPECT_TRUE(fever.uITapFever->bar->IsVisible());
    SharedVariable<std::vector<std::string>> learnt;
    fever.tutorialStart = "Tapping";
    fever.tutorialCompleteds = &learnt;
    game.Run(9);
    EXPECT_EQ(fever.Fever(), 40) << "it waits until he has learnt it";
    learnt.SetValue({"Tapping"});
    game.Run(1 + 0.4);  // that was more than it counts in a second, and then it waits
    game.Run(2);
    EXPECT_EQ(fever.State(), State::Emptying);
    EXPECT_NEAR(fever.Fever(), 38, 0.7f);
    EXPECT_NEAR(fever.uITapFever->fillBar->GetFill(), 0.38f, 0.05f);
    game.Run(3);
    EXPECT_NEAR(fever.Fever(), 23, 3);
    game.Run(1.2);
    EXPECT_EQ(fever.State(), State::Disabled);
    for (int i = 0; i < 20; ++i) fever.Click();
    game.Run(3.4);
    EXPECT_NEAR(fever.Fever(), 38, 0.7f) << "slowly at first, each time";
    game.Run(5);

    for (int i = 0; i < 50; ++i) fever.Click();
    EXPECT_TRUE(isActive.GetValue());
    game.Run(20);
    EXPECT_TRUE(isActive.GetValue()) << "it waits for the hero";
    TheBattle().playerAttacking->SetValue(true);
    game.Run(0.1);
    TheBattle().playerAttacking->SetValue(false);
    game.Run(7.7);
    EXPECT_TRUE(isActive.GetValue());
    game.Run(0.4);
    EXPECT_FALSE(isActive.GetValue());

    for (int i = 0; i < 50; ++i) fever.Click();
    TheRun().onLevelLose->Raise();
    EXPECT_FALSE(isActive.GetValue());
    EXPECT_FALSE(Element::Of(Only<UIFever>().GetObject())->IsOnScreen()) << "nobody cheers over the fallen";

    auto& taps = Find<BoostSO>("AutoclickBoost");
    taps.Values = {10};
    taps.StartBoost();
    game.Run(9.8);
    EXPECT_FALSE(isActive.GetValue());
    game.Run(0.4);
    EXPECT_TRUE(isActive.GetValue()) << "a tenth each second, and nobody tapped";
}

TEST_F(BattleScreensTest, ATapLeavesARingThatGoesByItself) {
    Vector2 finger(100, 200);
    Statics<Input>().Tap(finger);
    game.Run(0.3);
    auto rings = TheWorld().FindAll<CircleInput>();
    ASSERT_EQ(rings.size(), 1u);
    EXPECT_LT(glm::distance(rings[0]->Get<Element>()->GetMiddle(), finger), 1);
    EXPECT_TRUE(Element::Of(rings[0]->GetObject())->IsOnScreen());
    game.Run(0.5);
    EXPECT_FALSE(TheWorld().Find<CircleInput>());
}

TEST_F(BattleScreensTest, DamageNumbersAreFewerOnSlowDevices) {
    auto& pool = Find<KV_PoolObject>("DamageNumbers");
    auto show = [&](int count) {
        for (int i = 0; i < count; ++i) pool.Get(Vector3(0))->Get<UIDamagePopup>()->Setup(12.5f, i % 3 == 0);
    };
    auto manager = DamagePopupManager::Instance();
    show(60);
    EXPECT_EQ(manager->Count(), 60);
    Statics<GraphicsQuality>().SetLevel(2);
    game.Run(0.04);
    EXPECT_EQ(manager->Count(), 25);
    EXPECT_EQ(pool.Count(), 25);
    show(3);
    EXPECT_EQ(manager->Count(), 25);
    pool.RecycleAll();
    EXPECT_EQ(manager->Count(), 0);
    show(5);
    game.Run(1.2);
    EXPECT_EQ(pool.Count(), 0);
}

TEST_F(BattleScreensTest, HitsThatFallTogetherShareANumber) {
    TheWorld().Create("Eye").Add<Camera>();
    auto hit = [](Vector3 at, double damage, bool isCritical = false) {
        auto& hits = *Find<Template>("Undead").Instantiate(at).Get<DamageController>();
        hits.HitDamage({DamageOrigin::Protagonist, damage, isCritical});
    };
    auto shown = [&] {
        std::multiset<std::string> texts;
        for (auto* number : TheWorld().FindAll<UIDamagePopup>()) texts.insert(number->Get<WorldLabel>()->text);
        return texts;
    };
    hit({0, -2, 10}, 5);
    hit({0.2f, -2, 10}, 7);
    hit({3, -2, 10}, 1);
    EXPECT_EQ(shown(), (std::multiset<std::string>{"1", "12"}));
    hit({0, -2, 10}, 30, true);
    hit({0.2f, -2, 10}, 5, true);
    EXPECT_EQ(shown(), (std::multiset<std::string>{"1", "47"}));
    game.Run(0.7);
    hit({0, -2, 10}, 2);
    EXPECT_TRUE(shown().contains("2")) << "the other one fades";
    hit({-3, -2, 10}, 174);
    EXPECT_TRUE(shown().contains("174"));
    SceneObject& hero = TheWorld().Create("Hero");
    hero.SetPosition({-3, -1, 9});
    TheBattle().protagonist->SetValue(&hero);
    game.Run(0.02);
    EXPECT_FALSE(shown().contains("174")) << "no number lies over the hero";
}

TEST_F(BattleScreensTest, AlliesShareANumberASecondAndAGiantHasOne) {
    TheWorld().Create("Eye").Add<Camera>();
    auto numbers = [] { return TheWorld().FindAll<UIDamagePopup>(); };
    auto& undead = *Find<Template>("Undead").Instantiate({3, -2, 10}).Get<DamageController>();
    game.Run(1.1);
    for (int hit = 0; hit < 6; ++hit) {
        undead.HitDamage({DamageOrigin::Ally, 2, false});
        game.Run(0.01);
    }
    ASSERT_EQ(numbers().size(), 1u);
    game.Run(1.05);
    ASSERT_EQ(numbers().size(), 1u);
    EXPECT_EQ(numbers()[0]->Get<WorldLabel>()->text, "10");
    game.Run(2);
    auto& giant = *Find<Template>("Brute").Instantiate({0, -2, 10}).Get<DamageController>();
    for (int hit = 0; hit < 20; ++hit) {
        giant.HitDamage({hit % 2 ? DamageOrigin::Ally : DamageOrigin::Protagonist, 5, false});
        game.Run(0.1);
    }
    ASSERT_EQ(numbers().size(), 1u);
    EXPECT_EQ(numbers()[0]->Get<WorldLabel>()->text, "100");
    game.Run(1);
    EXPECT_EQ(numbers().size(), 0u);
    TheRun().gameState->SetValue(KV_GameState::GameOver);
    auto& burning = *Find<Template>("Undead").Instantiate({3, -2, 10}).Get<DamageController>();
    for (auto from : {DamageOrigin::Ally, DamageOrigin::Protagonist}) burning.HitDamage({from, 2, false});
    for (double seconds : {0., 1.05}) {
        game.Run(seconds);
        EXPECT_EQ(numbers().size(), 0u) << "nothing is counted over the words of a defeat";
    }
}

TEST_F(BattleScreensTest, GiantsSideBySideHaveReadableNumbers) {
    TheWorld().Create("Eye").Add<Camera>();
    for (float x : {-0.4f, 0.f, 0.4f})
        Find<Template>("Brute").Instantiate({x, -2, 10}).Get<DamageController>()->HitDamage({DamageOrigin::Protagonist, 123.4e6, false});
    game.Run(0.3);
    std::vector<float> heights;
    for (auto* number : TheWorld().FindAll<UIDamagePopup>()) heights.push_back(number->GetObject().GetPosition().y);
    ASSERT_EQ(heights.size(), 3u);
    std::ranges::sort(heights);
    for (int i : {1, 2}) EXPECT_GT(heights[i] - heights[i - 1], 0.3f) << "one lies over the other";
}

TEST_F(BattleScreensTest, NoNumberHangsOverAGiantsEntranceOrADefeat) {
    TheWorld().Create("Eye").Add<Camera>();
    auto& brute = *Find<Template>("Brute").Instantiate({0, -2, 10}).Get<DamageController>();
    auto countAfterHit = [&] {
        brute.HitDamage({DamageOrigin::Protagonist, 5, false});
        game.Run(0.02);
        return TheWorld().FindAll<UIDamagePopup>().size();
    };
    for (auto& turnAway : std::vector<std::function<void(bool)>>{
             [](bool isOn) { Surroundings::Get().stage = isOn ? 7 : 0; },
             [](bool isOn) { TheBattle().liveCamera->SetValue(isOn ? GameCameras::Dead : GameCameras::Playing); }}) {
        EXPECT_EQ(countAfterHit(), 1u);
        turnAway(true);
        EXPECT_EQ(countAfterHit(), 0u);
        turnAway(false);
        EXPECT_EQ(countAfterHit(), 1u) << "he has a new one afterwards";
    }
}

TEST_F(BattleScreensTest, TheEdgesGlowWhileTheHeroIsInDanger) {
    auto& health = *TheBattle().heroHealthShare;
    auto glow = [&](float share, double seconds = 1) {
        health.SetValue(share);
        game.Run(seconds);
        return Only<DangerEdges>().edges->GetAlpha();
    };
    TheRun().gameState->SetValue(KV_GameState::Playing);
    EXPECT_GT(glow(0.5f, 0.1), 0) << "a hard blow";
    EXPECT_EQ(glow(0.5f), 0);
    EXPECT_GT(glow(0.2f), 0);
    EXPECT_EQ(glow(0, 0.1), 0) << "it is over";
}

TEST_F(BattleScreensTest, AHeartIsHeardWhileTheHeroIsInDanger) {
    Find<Template>("Audio").Instantiate();
    TheRun().gameState->SetValue(KV_GameState::Playing);
    auto loudest = [&](float share) {
        TheBattle().heroHealthShare->SetValue(share);
        float volume = 0;
        for (int frame = 0; frame < 30; ++frame, game.Run(1.0 / 30))
            for (auto* source : TheWorld().FindAll<AudioSource>())
                if (source->IsPlaying() && source->clip->name.starts_with("heartbeat")) volume = std::max(volume, source->volume);
        return volume;
    };
    const float first = loudest(0.2f), later = loudest(0.2f);
    EXPECT_TRUE(0 < first && first < later) << first << " " << later;
    Time::SetScale(&Only<DangerEdges>(), 0);
    game.Run(0.5);
    EXPECT_EQ(loudest(0.2f), 0) << "a section is open";
    Time::SetScale(&Only<DangerEdges>(), 1);
    EXPECT_EQ(loudest(0.5f), 0);
}

TEST_F(BattleScreensTest, AHealthBarBelongsToOneFighter) {
    auto& controller = TheWorld().Create("Bars").Add<HealthBarsController>();
    auto& pool = Find<KV_PoolObject>("HealthBars");
    controller.templateHealthBar = &pool;
    SceneObject &one = TheWorld().Create("One"), &other = TheWorld().Create("Other");
    Ref<UIHealthBar> bar = controller.AddBar(one, HealthBarColor::Red, Vector3(0));
    WorldBar& shown = *bar->GetInChildren<WorldBar>();

    std::tuple<float, bool> hits[] = {{0.7f, false}, {0.2f, true}, {1, false}, {0.25f, true}};  // health after it, and whether it trembles
    for (auto [share, trembles] : hits) {
        bar->SetBarValue(share);
        EXPECT_EQ(Tween::IsAnyRunning(&shown.GetObject()), trembles) << share;
        EXPECT_EQ(shown.share, share);
        EXPECT_TRUE(RunUntil(game, [&] { return std::abs(shown.trailing - share) < 1e-4f && !Tween::IsAnyRunning(&shown.GetObject()); })) << share;
        EXPECT_EQ(shown.GetObject().GetLocalPosition(), Vector3(0));
    }

    int ended = 0;
    bar->FadeOut(&one, [&] { ++ended; controller.RemoveBar(one); });
    game.Run(0.05);
    controller.RemoveBar(one);  // the enemy leaves before the bar has faded
    EXPECT_EQ(ended, 1);
    Ref<UIHealthBar> next = controller.AddBar(other, HealthBarColor::Green, Vector3(0));
    EXPECT_EQ(next, bar);
    EXPECT_TRUE(shown.sign) << "the hero's is found among all others";
    for (auto [share, look] : {std::pair(0.2f, "emberBar"), {0.6f, "mossBar"}}) {
        next->SetBarValue(share);
        EXPECT_EQ(shown.look.name, look) << "red when little is left";
    }
    game.Run(1);
    EXPECT_EQ(shown.alpha, 1);
    EXPECT_EQ(ended, 1);
    controller.AddBar(other, HealthBarColor::Blue, Vector3(0));
    EXPECT_FALSE(shown.sign);
    EXPECT_EQ(pool.Count(), 1) << "nobody has two";
}

TEST_F(BattleScreensTest, MoneyFliesToTheWallet) {
    auto& pool = Find<KV_PoolObject>("MoneyDrops");
    auto& drop = *TheBattle().dropMoney;
    int shown = 0;
    Money().AmountChangedEvent.Register(&pool, [&] { ++shown; });
    for (int i = 0; i < 3; ++i) drop.Raise({&pool, {300, 400, 0}, 5});
    EXPECT_EQ(Money().Value(), 15) << "it counts at once";
    EXPECT_EQ(shown, 0);
    EXPECT_EQ(pool.Count(), 3);
    auto haveLanded = [&] { return pool.Count() == 0; };
    EXPECT_TRUE(RunUntil(game, haveLanded));
    EXPECT_EQ(shown, 3) << "and is seen when it arrives";

    for (int i = 0; i < 100; ++i) drop.Raise({&pool, {300, 400, 0}, 1});  // more than there are coins
    EXPECT_TRUE(RunUntil(game, haveLanded));
    EXPECT_EQ(Money().Value(), 115);
}

TEST_F(BattleScreensTest, KillsPayWhateverTheyAreWorth) {
    SceneObject& object = TheWorld().CreateAsleep("Earnings");
    auto earnings = std::make_shared<EarnManager>();
    earnings->moneyDrops = &Find<KV_PoolObject>("MoneyDrops");
    TheWorld().AddAsleep(object, earnings);
    TheWorld().Wake(object);
    game.Run(0.1);
    TheHero().incomeMultiplier->SetValue(2);

    struct { double worth; bool flies; int coins; } cases[] = {{10, true, 1}, {10, false, 0}, {1e40, true, 1}};
    for (auto& [worth, flies, coins] : cases) {
        Money().SetValue(0);
        TheBattle().onEarn->Raise({Vector3(0), worth, flies});
        EXPECT_DOUBLE_EQ(Money().Value(), 2 * worth);
        EXPECT_EQ(earnings->moneyDrops->Count(), coins) << worth;
        EXPECT_TRUE(RunUntil(game, [&] { return earnings->moneyDrops->Count() == 0; }));
    }
}

TEST_F(BattleScreensTest, NewEnemiesAreAnnouncedOneByOne) {
    auto& notice = Only<UIButtonNewEnemy>();
    auto& met = *TheBattle().showNewEnemy;
    std::vector<EnemyClass> told;
    TheBattle().tellAboutEnemy->Register(&notice, [&](EnemyClass kind) { told.push_back(kind); });
    auto isShown = [&] {
        game.Run(1);
        return notice.animation->GetObject().IsActive();
    };
    EXPECT_FALSE(isShown());
    met.Raise(EnemyClass::Dog);
    met.Raise(EnemyClass::Brute);
    EXPECT_TRUE(isShown());
    notice.OnClickButton();
    EXPECT_TRUE(isShown()) << "the next one waited";
    notice.OnClickButton();
    EXPECT_EQ(told, (std::vector{EnemyClass::Dog, EnemyClass::Brute}));
    EXPECT_FALSE(isShown());

    met.Raise(EnemyClass::Sweller);
    for (int level = 1; level <= 9; ++level) {
        EXPECT_TRUE(isShown()) << level;
        notice.OnLevelWin();
        EXPECT_FALSE(isShown());
        notice.OnStartLevel();
    }
    EXPECT_FALSE(isShown()) << "nobody wanted to know";
}

/// The award of a won level: 100 of money.
class AwardTest : public BattleScreensTest {
protected:
    LevelMultiplierManager& factors = Find<LevelMultiplierManager>("LevelMultipliers");  // those that were bought, each for one win
    KV_Currency& coupons = Find<KV_Currency>("Coupon");
    int nextLevels = 0;  // how many were asked for

    void SetUp() override {
        BattleScreensTest::SetUp();
        TheBattle().levelAward->SetValue({.Value = 100});
        TheRun().requestNextLevel->Register(&factors, [this] { ++nextLevels; });
    }
    /// Wins a level, and runs the game until the player sees his award and could take it.
    void Win() {
        ASSERT_TRUE(RunUntil(game, [] { return !Only<UIEndPanel>().panelWin->IsActive(); })) << "the last one still closes";
        TheRun().onLevelWin->Raise();
        ASSERT_TRUE(RunUntil(game, [] { return Hand::CanReach(Only<UIEndPanel>().nextButton->GetObject()); }));
    }
    /// Waits until the panel leaves by itself.
    bool Leaves() { return RunUntil(game, [this] { return nextLevels == 1; }, 15); }
};

TEST_F(AwardTest, IsPaidWithTheWinAndShownOnceItIsClaimed) {
    TheRun().onLevelWin->Raise();
    EXPECT_EQ(Money().Value(), 100) << "whoever ends the game now has the award as well as the level";
    game.Run(4);
    EXPECT_EQ(CoinsToCome::GetSeen(Money()), 0) << "the purse shows it when it is claimed";
    EXPECT_EQ(nextLevels, 0) << "the player claims it when he likes";
    Only<UIEndPanel>().RequestNewLevel();
    EXPECT_EQ(CoinsToCome::GetSeen(Money()), 100);
    Raise("OnPurchaseLevelMultiplier");
    game.Run(12);
    EXPECT_EQ(Money().Value(), 100) << "a factor that is bought now is too late for this award";
    EXPECT_EQ(factors.AmountLevelMultiplier(), 10) << "and waits for the next ones";
    EXPECT_EQ(nextLevels, 1);
}

TEST_F(AwardTest, HasAllItsTimeThoughThePlayerHurriedOnFromTheLastOne) {
    Win();
    Only<UIEndPanel>().RequestNewLevel();
    Win();
    game.Run(4);
    EXPECT_EQ(nextLevels, 1);
}

TEST_F(AwardTest, DoesntLeaveBeneathTheStoresQuestion) {
    Win();
    ServicePrompts::Ask({.seconds = 30});
    game.Run(29);
    EXPECT_EQ(nextLevels, 0);
    EXPECT_TRUE(Leaves());
}

TEST_F(AwardTest, IsMultipliedByOneBoughtFactor) {
    factors.GiveMultipliers(10);
    int used = 0;
    factors.OnUse.Register(&factors, [&] { ++used; });
    TheRun().onLevelWin->Raise();
    EXPECT_TRUE(Leaves());
    EXPECT_EQ(Money().Value(), 500);
    EXPECT_EQ(used, 1);
    EXPECT_EQ(factors.AmountLevelMultiplier(), 9);
    EXPECT_EQ(factors.save->Get("AmountLevelMultiplier", 0), 9);
}

TEST_F(AwardTest, IsMultipliedForACoupon) {
    TheRun().currentLevel->SetValue(2);
    coupons.SetValue(1);
    Win();
    Finger(game).Tap(Only<UIMultiplierButton>().button->GetObject(), 0);
    EXPECT_TRUE(Leaves());
    EXPECT_EQ(Money().Value(), 500);
    EXPECT_TRUE(factors.WatchedLevelMultiplier());
    EXPECT_EQ(coupons.Value(), 0);
}

TEST_F(AwardTest, IsNotMultipliedForASecondFingerOnceItIsClaimed) {
    TheRun().currentLevel->SetValue(2);
    coupons.SetValue(1);
    factors.SetWatchedLevelMultiplier(true);
    Win();
    Vector2 factor = Finger(game).PlaceOf(Only<UIMultiplierButton>().button->GetObject());
    Finger(game).Tap(Only<UIEndPanel>().nextButton->GetObject(), 0);
    Statics<Input>().Tap(factor);
    game.Run(4);
    EXPECT_EQ(Money().Value(), 100);
    EXPECT_EQ(coupons.Value(), 1);
    EXPECT_FALSE(factors.WatchedLevelMultiplier()) << "who takes the plain award isn't asked each time";
}

TEST_F(AwardTest, OffersFactorsAtEachFifthLevel) {
    TheRun().currentLevel->SetValue(10);
    coupons.SetValue(1);
    Win();
    auto& panel = Only<UIEndPanel>();
    EXPECT_TRUE(RunUntil(game, [&] { return panel.levelMultiplierPanel->GetObject().IsActive(); }));
    EXPECT_TRUE(panel.multiplierButton->GetObject().IsActive()) << "a coupon does, too";
    Raise("OnPurchaseLevelMultiplier");
    EXPECT_FALSE(panel.nextButton->GetObject().IsActive()) << "it would take the plain award";
    EXPECT_TRUE(Leaves());
    EXPECT_EQ(Money().Value(), 500);
}

TEST_F(AwardTest, IsMultipliedByFactorsThatArriveWhileTheHeroStillCheers) {
    int tokens = 0;
    Find<KV_DropSpawnDataEvent>("DropFactorTokens").Register(&factors, [&] { ++tokens; });
    TheRun().onLevelWin->Raise();
    game.Run(1);
    Raise("OnPurchaseLevelMultiplier");
    EXPECT_TRUE(RunUntil(game, [] { return Only<UIEndPanel>().panelWin->IsActive(); }));
    EXPECT_EQ(tokens, 0) << "nothing flies before the panel opens";
    EXPECT_TRUE(Leaves());
    EXPECT_EQ(Money().Value(), 500);
}

TEST_F(AwardTest, GrowsWithWhatTheHeroHasLearntAsItsFactorDoes) {
    factors.GiveMultipliers(1);
    Find<PassiveSkillValues>("PS_BSS_KLL_ING_BON").DebugActive(20, 0);
    Find<PassiveSkillValues>("PS_END_MLT_IMP").DebugActive(1, 0);
    TheRun().onLevelWin->Raise();
    EXPECT_TRUE(Leaves());
    EXPECT_EQ(Money().Value(), (5 + 1) * 120);
}

TEST_F(BattleScreensTest, ALostLevelSaysHowFarItWent) {
    auto& end = Only<UILosePanel>();
    std::pair<float, const char*> cases[] = {{0, "10%"}, {0.14f, "10%"}, {0.57f, "50%"}, {1, "90%"}};
    for (auto& [share, text] : cases) {
        TheBattle().levelProgress->SetValue(share);
        EXPECT_EQ(end.GetProgressTitle(), text);
    }
    TheBattle().missBoss->SetValue(true);
    EXPECT_EQ(end.GetProgressTitle(), "99%");

    int asked = 0;
    TheRun().requestRestartLevel->Register(&end, [&] { ++asked; });
    TheBattle().stopEndPanel->SetValue(true);
    TheRun().onLevelLose->Raise();
    game.Run(8);
    EXPECT_EQ(asked, 0) << "it is held open";
    TheBattle().finishEndPanel->Raise();
    TheBattle().finishEndPanel->Raise();
    EXPECT_EQ(asked, 1);
}

TEST_F(BattleScreensTest, AStatIsBoughtByClickAndHold) {
    auto& button = *Only<UIUpgradeButton>().button;
    auto& upgrade = Only<UIUpgradeButton>();
    using State = UIUpgradeButton::ButtonState;
    EXPECT_EQ(upgrade.State(), State::LockedCoins);
    Money().Earn(UpgradeManager::GetNextPrice(upgrade.upgradeType));
    EXPECT_EQ(upgrade.State(), State::Idle);
    button.Click();
    EXPECT_EQ(Money().Value(), 0);
    EXPECT_EQ(UpgradeManager::GetLevel(upgrade.upgradeType), 2);
    double price = UpgradeManager::GetNextPrice(upgrade.upgradeType);
    EXPECT_EQ(price, std::round(price)) << "the button asks for what it shows";

    Find<KV_Currency>("Coupon").Earn(1);
    EXPECT_EQ(upgrade.State(), State::LockedCoins);
    TheRun().currentLevel->SetValue(2);
    TheRun().onLevelStart->Raise();
    EXPECT_EQ(upgrade.State(), State::Skip);
    TheRun().gameState->SetValue(KV_GameState::Playing);
    game.Run(1);
    Vector2 place = Finger(game).PlaceOf(button.GetObject());
    for (auto [pause, level] : {std::pair(0.4, 3), {0.2, 4}}) {  // one row of taps, during which money comes once more
        Money().Earn(UpgradeManager::GetNextPrice(upgrade.upgradeType));
        for (int tap = 0; tap < 10; ++tap) {
            Statics<Input>().Tap(place);
            game.Run(pause);
        }
        EXPECT_TRUE(upgrade.coupon->IsActive());
        EXPECT_EQ(UpgradeManager::GetLevel(upgrade.upgradeType), level) << "whose money runs out while he taps means more money, not his coupon";
    }
    game.Run(1);
    Statics<Input>().Tap(place);
    game.Run(0.1);
    EXPECT_EQ(UpgradeManager::GetLevel(upgrade.upgradeType), 5);
    EXPECT_EQ(Find<KV_Currency>("Coupon").Value(), 0);
    EXPECT_FALSE(upgrade.coupon->IsActive());

    Money().Earn(1e9);
    button.onStartHold.Invoke();
    button.onHold.Invoke();
    EXPECT_EQ(UpgradeManager::GetLevel(upgrade.upgradeType), 6) << "a slow finger buys one, too";
    for (int frame = 0; frame < 90; ++frame) {
        game.Step(1 / 30.);
        button.onHold.Invoke();
    }
    button.onStopHold.Invoke();
    int bought = UpgradeManager::GetLevel(upgrade.upgradeType) - 5;
    EXPECT_GT(bought, 15);  // 3 in the first second, 5 in the next, then one each 0.05 s or frame
    EXPECT_LT(bought, 28);
}

TEST_F(BattleScreensTest, APriceThatEqualsTheWalletIsPaid) {
    SceneObject& object = TheWorld().CreateAsleep("Pay");
    auto shown = std::make_shared<Button>();
    auto pay = std::make_shared<KV_PayButton>();
    pay->currency = &Money();
    pay->disableButtonIfInsufficientCurrency = true;
    TheWorld().AddAsleep(object, shown);
    TheWorld().AddAsleep(object, pay);
    TheWorld().Wake(object);
    pay->SetCost(100.0);
    EXPECT_FALSE(shown->IsInteractable());
    Money().SetValue(100);
    EXPECT_TRUE(shown->IsInteractable());
    shown->Click();
    EXPECT_EQ(Money().Value(), 0);
    EXPECT_FALSE(shown->IsInteractable());
    EXPECT_FALSE(pay->Pay());
}

TEST_F(BattleScreensTest, TheBossIsPresented) {
    auto& world = TheWorld();
    SceneObject &eye = world.Create("Eye"), &views = world.CreateAsleep("Views"), &boss = world.Create("Boss");
    auto view = [&](const char* name) {
        SceneObject& object = Find<Template>("BattleCamera").Instantiate(&eye);
        object.name = name;
        return object.Get<VirtualCamera>();
    };
    VirtualCamera *playing = view("Playing"), *near = view("Boss"), *central = view("Central");
    eye.Add<CameraBrain>();
    auto manager = std::make_shared<CameraManager>();
    manager->brain = eye.Get<CameraBrain>();
    manager->virtualCameraUtils = playing->Get<VirtualCameraUtils>();
    manager->cameras.entries = {{GameCameras::Playing, playing}, {GameCameras::Boss, near}, {GameCameras::Central, central}};
    world.AddAsleep(views, manager);
    world.Wake(views);
    game.Run(0.1);

    TheBattle().battleSpeed->SetValue(2);
    EXPECT_NEAR(manager->brain->blendSeconds, 0.3f, 0.001f);
    TheBattle().finalBoss->SetValue(&boss, true);
    game.Run(0.1);
    EXPECT_EQ(near->priority, 10);
    EXPECT_EQ(near->follow, &boss);
    game.Run(1.3);
    EXPECT_EQ(near->priority, 10);
    game.Run(0.2);
    EXPECT_EQ(central->priority, 10);
    EXPECT_EQ(near->priority, 0);

    TheBattle().finalBoss->SetValue(&boss, true);
    TheBattle().changeCamera->Raise(GameCameras::AlliesSection);
    game.Run(1);
    EXPECT_EQ(near->priority, 0) << "whoever looks after his allies sees them";
}

TEST_F(BattleScreensTest, ANewShakeTakesOver) {
    auto& camera = Find<Template>("BattleCamera").Instantiate();
    auto& shakes = *camera.Get<VirtualCameraUtils>();
    float& amplitude = camera.Get<VirtualCamera>()->noise.amplitude;
    shakes.ShakeLight();
    game.Run(0.3);
    EXPECT_NEAR(amplitude, 0.8f, 0.01f);
    shakes.ShakeHard();
    game.Run(0.1);
    EXPECT_GT(amplitude, 0.8f) << "from where the other one was";
    game.Run(0.5);
    EXPECT_NEAR(amplitude, 1.2f, 0.01f);
    game.Run(0.7);
    EXPECT_EQ(amplitude, 0);
}

TEST(BattleTest, TheDamageASecondFollowsTheHero) {
    Application game({.seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
    EnterBattle(game);
    auto& content = Statics<Content>();
    auto& now = *TheBattle().currentDPS;
    auto& average = *content.Find<SharedInt>("AverageDPS");
    LargeValue before = now.GetValue();
    EXPECT_GT(before, 0);
    EXPECT_EQ(average.GetValue(), int(before));
    for (int i = 0; i < 10; ++i) UpgradeManager::ForceUpgrade(UpgradeType::Attack);
    EXPECT_GT(now.GetValue(), before * 1.2);
    EXPECT_GT(average.GetValue(), int(before));
    EXPECT_LT(average.GetValue(), int(now.GetValue()));
    TheRun().onLevelStart->Raise();
    EXPECT_EQ(average.GetValue(), int(now.GetValue())) << "a new level begins its average anew";
}

TEST(BattleTest, ThePartyStandsOverWhatItWon) {
    Application game({.seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
    EnterBattle(game, {.level = 15});  // which makes an offer, too
    Find<KV_Currency>("Coupon").Earn(1);
    TheRun().onLevelWin->Raise();
    ASSERT_TRUE(RunUntil(game, [] { return Hand::FindButton("NextLevel"); }));
    TheBattle().changeCamera->Raise(GameCameras::Win);
    game.Run(2.5);
    auto panel = TheWorld().Find<UIEndPanel>()->panelWin;
    auto edge = [&](const char* name) { return Element::Of(*panel->FindDescendant(name))->GetRect(); };
    Vector3 feet = TheBattle().protagonist->GetValue()->GetPosition();
    EXPECT_GT(Camera::GetMain()->ToScreen(feet).y, edge("Gains").y + edge("Gains").height);
    EXPECT_LT(Camera::GetMain()->ToScreen(feet + Vector3(0, 1.9f, 0)).y, edge("WonLevel").y);
}

/// Each camera then shows what it would if the window had had that shape from the beginning, also after a zoom.
TEST(BattleCameraTest, EachCameraFitsAWindowThatIsDrawnIntoAnotherShape) {
    Application game{{.seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    EnterBattle(game);
    auto look = [&](Vector2Int window) {
        Statics<Screen>().SetSize(window);
        auto& zoom = *TheWorld().Find<CameraManager>()->virtualCameraUtils;
        zoom.ZoomIn(10, 0, 0.1f);
        game.Run(0.3);
        zoom.ZoomOut(0.1f);
        game.Run(0.3);
        std::vector<float> all;
        for (auto& [name, camera] : TheWorld().Find<CameraManager>()->cameras.entries) {
            all.push_back(camera->fieldOfView);
            all.push_back(camera->trackedOffset.z);
        }
        return all;
    };
    const auto tall = look({720, 1280}), wide = look({1280, 720});
    EXPECT_NE(tall, wide);
    const auto again = look({720, 1280});
    for (std::size_t i = 0; i < tall.size(); ++i) EXPECT_NEAR(again[i], tall[i], 0.01f) << i;
}

TEST(BattleTest, WhoHurriesOnWhileHisVideoLoadsIsPaidForIt) {
    Application game({.seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")});
    EnterBattle(game, {.level = 15});
    TheBattle().levelAward->SetValue({.Value = 1e6});
    TheRun().onLevelWin->Raise();
    auto& more = *TheWorld().Find<UIMultiplierButton>(true);
    ASSERT_TRUE(RunUntil(game, [&] { return Hand::CanReach(more.button->GetObject()); }));
    int factor = more.GetCurrentMultiplier();
    Services::Script({.to = "ads.show", .delaySeconds = 3, .times = 1});
    Finger(game).Tap(more.button->GetObject(), 0.5);
    Finger(game).Tap("NextLevel", 12);
    EXPECT_NEAR(Find<KV_Currency>("Money").Value(), factor * 1e6, 1e5);
}

TEST(BattleCameraTest, TallScreensSeeTheWholeRoad) {
    CameraAutoFOV lens;
    EXPECT_NEAR(lens.GetVerticalFOV(9 / 16.f), 60, 0.01f);
    EXPECT_NEAR(lens.GetVerticalFOV(9 / 19.5f), 70.26f, 0.05f);
    EXPECT_NEAR(lens.GetVerticalFOV(16 / 9.f), 60, 0.01f);
    for (auto [aspect, shortness] : {std::pair(9 / 16.f, 1.f), {9 / 20.f, 0.f}, {1.1f, 1.f}, {16 / 9.f, 0.5f}})
        EXPECT_NEAR(RoomForButtons::GetShortness(aspect), shortness, 0.01f);
}

TEST(LevelTimeTest, ReadsLikeAClock) {
    std::pair<float, const char*> cases[] = {{65.5f, "01:05"}, {9.9f, "00:09"}, {-1, "00:00"}};
    for (auto& [seconds, text] : cases) EXPECT_EQ(LevelTimeText(seconds), text);
}

}  // namespace
