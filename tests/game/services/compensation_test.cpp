// What the player is owed: how the service is asked, and that he gets it once, whatever happens on the way.
#include "engine/net/Http.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/services/compensation/KV_CompensationConfiguration.h"
#include "game/services/compensation/KV_CompensationManager.h"
#include "game/services/compensation/KV_CompensationRewardsData.h"
#include "game/services/compensation/UICompensation.h"
#include "game/startup/intro/BuildScenes.h"
#include "tests/Finger.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"
#include "tests/TemplateTest.h"

namespace {

class CompensationProtocolTest : public TemplateTest {
protected:
    KV_CompensationManager& manager = *content.Find<KV_CompensationManager>("Compensations");
    KV_CompensationConfiguration& settings = *manager.configuration;
    std::vector<HttpRequest> asked;

    void Answer(HttpAnswer answer) {
        Http::Serve([this, answer](const HttpRequest& request) { asked.push_back(request); return answer; });
    }
    KV_CompensationManager::Check Check(const std::string& player) {
        auto check = manager.CheckAndPopulateRewardsAsync(player);
        game.Run(0.2);
        return check.Get();
    }
};

TEST_F(CompensationProtocolTest, ItAsksOnceInARun) {
    settings.compensationApiUrl = "https://care.test/api?game=1";
    settings.apiKey = "k/1";
    settings.appVersionOverride = "2.0 b";
    Answer({.status = 200, .body = R"({"Success": true, "hasCompensation": true, "new": 1, "error": null, "compensations": [null, 
        {"compensationId": " "}, {"compensationId": "later", "rewards": [{"rewardType": "Wish", "amount": 1}]},
        {"compensationId": "unclear", "rewards": [{"rewardType": "Currency", "rewardId": "Ingot", "amount": "many"}]},
        {"compensationId": "a", "title": "Sorry", "message": null, "rewards": [
            {"rewardType": "currency", "rewardId": "INGOT", "amount": 2.5},
            {"rewardType": "Wish", "amount": 1}, {"rewardType": "Currency", "rewardId": "Ingot", "amount": -5}, {"rewardType": "2", "amount": 1}]}]})"});
    EXPECT_FALSE(Check("")) << "nobody is asked without a player";
    EXPECT_TRUE(Check("Zoë 1"));
    EXPECT_TRUE(Check("Zoë 1"));
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].address, "https://care.test/api?game=1&action=check&playerId=Zo%C3%AB%201&appVersion=2.0%20b&apiKey=k%2F1");
    auto& shown = *manager.RewardsData();
    EXPECT_EQ(shown.CompensationId(), "a");
    ASSERT_EQ(shown.Rewards().size(), 2u);
    EXPECT_EQ(shown.Rewards()[0].Currency, Currency::Ingot);
    EXPECT_EQ(shown.Rewards()[1].CompensationType, KV_CompensationType::Crate);

    auto claim = manager.ClaimCurrentCompensationAsync("Zoë 1"), same = manager.ClaimCompensationAsync("Zoë 1", "a");
    auto other = manager.ClaimCompensationAsync("Zoë 1", "b");
    EXPECT_TRUE(other.IsDone() && !other.Get()) << "one claim at a time";
    game.Run(0.2);
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_EQ(asked[1].body, R"({"action":"claim","playerId":"Zoë 1","appVersion":"2.0 b","compensationId":"a","apiKey":"k/1"})");
    EXPECT_TRUE(claim.Get() && same.Get());
}

TEST_F(CompensationProtocolTest, FailuresAreNoAnswer) {
    LogCapture log;
    settings.compensationApiUrl = "http://care.test";
    Answer({.status = 500, .body = R"({"success": true})"});
    EXPECT_FALSE(Check("me"));
    EXPECT_TRUE(asked.empty()) << "anybody could read it on the way";
    settings.compensationApiUrl = "https://care.test";
    EXPECT_FALSE(Check("me"));
    EXPECT_TRUE(log.Has("Compensation check request failed: ProtocolError HTTP 500"));
    manager.ResetSession();
    Answer({.status = 200, .body = "<html>"});
    EXPECT_FALSE(Check("me"));
    EXPECT_TRUE(log.Has("Compensation check failed: "));
}

TEST_F(CompensationProtocolTest, AnOddAnswerLosesNoClaim) {
    settings.compensationApiUrl = "https://care.test";
    Answer({.status = 200, .body = R"({"success": true, "hasCompensation": true, "compensations": [{"compensationId": "a", "title": "Sorry \ud83d",
        "message": "\ude00 \ud83d\ude00 C:\\users", "rewards": []}]})"});
    EXPECT_TRUE(Check("me"));
    EXPECT_EQ(manager.RewardsData()->Title(), "Sorry \uFFFD") << "a server has cut it in the middle of a character";
    EXPECT_EQ(manager.RewardsData()->Message(), "\uFFFD 😀 C:\\users");
    Answer({.status = 200, .body = R"({"success": true, "compensationId": "b"})"});
    auto claim = manager.ClaimCurrentCompensationAsync("me");
    game.Run(0.2);
    EXPECT_FALSE(claim.Get()) << "which isn't what he tapped";
    EXPECT_NE(SavedValues(manager.save->Data().Write()).GetJson("Claiming").find("\"a\""), std::string::npos) << "it is asked for again";
}

/// A game from its first scene on, with a data folder that outlasts it.
class CompensationTest : public RestartableGame {
protected:
    void Start() {
        Begin({.seed = 3});
        game->LoadScene(BuildScenes::GetFirst());
    }
    static bool IsShown() {
        auto* window = TheWorld().Find<UICompensation>();
        return window && window->IsOpen();
    }
};

TEST_F(CompensationTest, HeGetsAllWithOneTapEach) {
    Start();
    auto& server = Statics<CompensationServer>();
    server.Owe({"first", "Sorry", "", {{"Currency", "Ingot", 25.9}, {"Supply", "", 2}, {"Crate", "", 1e12}}});
    server.Owe({"second", "Again", "", {{"Currency", "Ingot", 5}}});
    ASSERT_TRUE(RunUntil(*game, IsShown));
    Finger(*game).Tap("Collect", 1);
    EXPECT_EQ(Ingots(), 25);
    EXPECT_EQ(SupplyManager::SupplyRewardsAmount(), 2);
    EXPECT_EQ(ThePerks().Bank(), std::numeric_limits<int>::max()) << "as many as there can be";
    Finger(*game).Tap("Collect", 1);
    EXPECT_EQ(Ingots(), 30);
    EXPECT_FALSE(IsShown());
    Start();
    game->Run(8);
    EXPECT_FALSE(IsShown());
    for (auto* id : {"first", "second"}) EXPECT_FALSE(Find<KV_CompensationManager>("Compensations").BeginGrant(id)) << "each is paid once";
}

TEST_F(CompensationTest, ItPaysWhatTheServiceSaysOnEveryLevel) {
    Start();
    TheRun().currentLevel->SetValue(700);  // where other rewards pay many times as much
    Statics<CompensationServer>().Owe({"food", "Sorry", "", {{"Currency", "Food", 1000}, {"Currency", "Material", 1000}}});
    ASSERT_TRUE(RunUntil(*game, IsShown));
    EXPECT_EQ(TheWorld().Find<UICompensationReward>()->amount->GetText(), "1K");
    double before = Statics<Content>().Find<KV_Currency>("Food")->Value();
    Finger(*game).Tap("Collect", 1);
    EXPECT_EQ(Statics<Content>().Find<KV_Currency>("Food")->Value() - before, 1000);
}

TEST_F(CompensationTest, WhoClosesItAtOnceStillSeesTheNextOne) {
    Start();
    for (auto* id : {"first", "second"}) Statics<CompensationServer>().Owe({id, "Sorry", "", {{"Currency", "Ingot", 5}}});
    Finger(*game).Tap("Collect", 0.3);
    Finger(*game).Tap("Close", 1);  // before the next one has taken its place
    ASSERT_TRUE(IsShown());
    Finger(*game).Tap("Collect", 1);
    EXPECT_EQ(Ingots(), 10);
    EXPECT_FALSE(IsShown());
}

TEST_F(CompensationTest, ALostAnswerCostsNothingAndPaysOnce) {
    Start();
    Statics<CompensationServer>().Owe({"lost", "Sorry", "", {{"Currency", "Ingot", 10}}});
    ASSERT_TRUE(RunUntil(*game, IsShown));
    Http::Serve([](const HttpRequest&) -> std::optional<HttpAnswer> { Statics<CompensationServer>().Claim("lost"); return std::nullopt; });
    Finger(*game).Tap("Collect");
    EXPECT_EQ(Ingots(), 0);

    Start();  // the service thinks that the player has it, and he has not
    ASSERT_TRUE(RunUntil(*game, IsShown));
    Services::Script({.to = "compensation.claim", .failure = ServiceError::Request, .times = 2});
    Finger(*game).Tap("Collect");
    Finger(*game).Tap("Collect");
    EXPECT_EQ(Ingots(), 0);
    Finger(*game).Tap("Collect");
    EXPECT_EQ(Ingots(), 10);
    EXPECT_FALSE(Statics<Content>().Find<KV_CompensationManager>("Compensations")->BeginGrant("lost"));
    Start();
    game->Run(8);
    EXPECT_FALSE(IsShown());
    EXPECT_EQ(Ingots(), 10);
}

TEST_F(CompensationTest, ThreeRefusalsLetHimPlayOn) {
    Start();
    Statics<CompensationServer>().Owe({"no", "Sorry", "", {}});
    ASSERT_TRUE(RunUntil(*game, IsShown));
    Services::Script({.to = "compensation.claim", .failure = ServiceError::Request});
    for (int i = 0; i < 3; ++i) {
        ASSERT_TRUE(IsShown());
        Finger(*game).Tap("Collect");
    }
    EXPECT_FALSE(IsShown());
}

}  // namespace
