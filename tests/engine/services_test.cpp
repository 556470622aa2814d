// Services outside the game: what they do when all is well, and how they answer late, refuse, or keep silent.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/net/Http.h"
#include "engine/services/Accounts.h"
#include "engine/services/Ads.h"
#include "engine/services/CloudStore.h"
#include "engine/services/Prompts.h"
#include "engine/services/RemoteSuite.h"
#include "engine/services/Store.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"
#include "engine/time/TimeLimit.h"
#include "engine/ui/Label.h"
#include "tests/Finger.h"
#include "tests/RestartableGame.h"
#include <dlfcn.h>
#include <netdb.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>
#include <atomic>
#include <chrono>
#include <fstream>
#include <thread>

namespace {

// Each test begins with a running game. A test that calls Restart() again checks what outlives the
// game, since its account, cloud and purchases are expected to come back.
class ServicesTest : public RestartableGame {
protected:
    void SetUp() override { Restart(); }
    // Runs the full span even if the task ends sooner, so timed tests can count these seconds.
    // Get() rethrows the task's failure, which then fails the test.
    template <class T>
    T Wait(Task<T> task, double seconds = 1) {
        game->Run(seconds);
        EXPECT_TRUE(task.IsDone());
        return task.Get();
    }
    void SignIn() {
        Wait(Statics<ServiceCore>().Initialize());
        Wait(PlayerAuthentication::Instance().SignInAnonymously());
    }
    // Turns a failed task into a comparable value. Only ServiceFailure is caught; an exception of
    // an unrelated type passes through to the test.
    static ServiceError ErrorOf(const Task<>& task) {
        try { task.Get(); } catch (const ServiceFailure& failure) { return failure.code; }
        return ServiceError::None;
    }
};

TEST_F(ServicesTest, TheCloudBelongsToThePlayerWhoIsSignedIn) {
    // Must come before SignIn(): without a signed-in player, asking for the cloud throws.
    EXPECT_THROW(CloudStore::Instance(), ServiceFailure);
    SignIn();
    auto* account = &PlayerAuthentication::Instance();
    std::string player = account->GetPlayerId();
    CloudStore::Values values;
    values["gold"] = "12";
    Wait(CloudStore::Instance().Save(values));
    std::string code;
    auto takeCode = [&](std::optional<std::string> given) { code = given.value_or(""); };
    Wait(Statics<GameServicesSignIn>().RequestServerSideAccess(true, takeCode));
    // Ties the code to this first player. The SignInWithCode() further down finds the same player
    // through this link.
    Wait(account->LinkWithCode(code));

    Restart();
    SignIn();
    // "iron" was never saved, so it is missing from the answer instead of coming back empty.
    EXPECT_EQ(Wait(CloudStore::Instance().Load({"gold", "iron"})), values);
    account = &PlayerAuthentication::Instance();
    account->SignOut();
    account->ClearSessionToken();
    Wait(account->SignInAnonymously());
    EXPECT_NE(account->GetPlayerId(), player);
    EXPECT_TRUE(Wait(CloudStore::Instance().ListKeys()).empty());

    Wait(Statics<GameServicesSignIn>().RequestServerSideAccess(true, takeCode));
    // Both requests go out before the game runs. The first is refused because the code already
    // belongs to the other player, yet it uses the code up, so the second finds it spent. That is
    // why a fresh code is requested before signing in.
    auto link = account->LinkWithCode(code), again = account->LinkWithCode(code);
    game->Run(0.1);
    EXPECT_EQ(ErrorOf(link), ServiceError::AlreadyLinked);
    EXPECT_EQ(ErrorOf(again), ServiceError::Authentication);  // a code works once
    Wait(Statics<GameServicesSignIn>().RequestServerSideAccess(true, takeCode));
    Wait(account->SignInWithCode(code));
    EXPECT_EQ(account->GetPlayerId(), player);

    // JSON cut off in the middle. The stream is a temporary, so the file is closed and complete by
    // the end of this statement, before Restart() reads it.
    std::ofstream(data / "services/account.json") << R"({"player": "AB)";
    LogCapture log;
    Restart();
    SignIn();
    EXPECT_TRUE(log.Has("was set aside")) << "a damaged account bars nobody's way";
    game = nullptr;
    std::filesystem::remove(data / "services/account.json");
    // The path now exists but can't be read as a file, a different failure from damaged text. The
    // file has to be removed first, as a directory can't be created over it.
    std::filesystem::create_directory(data / "services/account.json");
    Restart();
    SignIn();
    EXPECT_TRUE(PlayerAuthentication::Instance().IsSignedIn()) << "nor does a folder in its place";
}

TEST_F(ServicesTest, AnswersAreLateOrRefusedOrNeverCome) {
    SignIn();
    auto& cloud = CloudStore::Instance();
    // "cloud" covers every cloud call, but the script serves only once, so the first save takes it
    // and the second is answered normally. After 1 s only the second is done; after 2.1 s the
    // first has failed.
    Services::Script({.to = "cloud", .delaySeconds = 2, .failure = ServiceError::RateLimit, .times = 1});
    auto first = cloud.Save({}), second = cloud.Save({});
    game->Run(1);
    EXPECT_TRUE(!first.IsDone() && second.IsDone());
    game->Run(1.1);
    EXPECT_EQ(ErrorOf(first), ServiceError::RateLimit);

    // With no count given, the silence lasts. It names only the save, so the delete beside it
    // still gets its answer.
    Services::Script({.to = "cloud.save", .isSilent = true});
    auto limited = WithTimeLimit(cloud.Save({}), 45, "Saving"), quick = WithTimeLimit(cloud.Delete("x"), 45, "Deleting");
    // 44.9 s lies just inside the limit of 45 and the next 0.2 s crosses it, which pins the moment
    // of the timeout from both sides.
    game->Run(44.9);
    EXPECT_TRUE(!limited.IsDone() && quick.IsDone());
    game->Run(0.2);
    try {
        limited.Get();
        FAIL();
    } catch (const TimedOut& error) {
        EXPECT_STREQ(error.what(), "Saving timed out after 45s.");
    }
}

TEST_F(ServicesTest, APurchaseThatWasNotGrantedComesAgain) {
    std::string told;
    // The listener captures this by reference, so changing it later changes how the same listener
    // answers after a restart.
    auto result = PurchaseResult::Pending;
    StoreListener listener{
        .onInitialized = [&] { told += "ready "; },
        .onPurchase = [&](const StoreProduct& product) { told += product.id + " "; return result; },
        .onPurchaseFailed = [&](const StoreProduct& product, PurchaseFailureReason reason) {
            told += fmt::format("{}-{} ", product.id, int(reason));
        }};
    std::vector<ProductRequest> catalogue{{"gems"}, {"sword", ProductType::NonConsumable}, {"pass", ProductType::Subscription}};
    Wait(Statics<PurchaseStore>().Start(catalogue, listener));
    Wait(Statics<PurchaseStore>().Buy("sword"));
    Services::Script({.to = "store.buy", .failure = ServiceError::Refused, .times = 1});
    Wait(Statics<PurchaseStore>().Buy("gems"));
    Wait(Statics<PurchaseStore>().Buy("bread"));
    // "sword" was delivered but answered with Pending, "gems" was refused by the script, and
    // "bread" isn't in the catalogue. The exchange empties the record for the next round.
    EXPECT_EQ(std::exchange(told, {}), "ready sword gems-4 bread-2 ");

    Restart();
    result = PurchaseResult::Complete;
    Wait(Statics<PurchaseStore>().Start(catalogue, listener));
    Wait(Statics<PurchaseStore>().Buy("pass"));
    // "sword" comes before "pass" because Start() delivers the pending purchase again, before
    // anything new is bought.
    EXPECT_EQ(std::exchange(told, {}), "ready sword pass ");

    Restart();
    Wait(Statics<PurchaseStore>().Start(catalogue, listener));
    auto& store = Statics<PurchaseStore>();
    // Both purchases were answered with Complete in the last run, so neither is delivered again,
    // though "sword" keeps its receipt.
    EXPECT_EQ(told, "ready ");
    EXPECT_TRUE(store.FindProduct("sword")->HasReceipt() && !store.FindProduct("gems")->HasReceipt());
    EXPECT_EQ(store.GetSubscription("pass"), SubscriptionState::Subscribed);
    // Eight days on the device clock are enough for the subscription to lapse without a renewal.
    Statics<GameClock>().ShiftDevice(TimeSpan::FromDays(8));
    EXPECT_EQ(store.GetSubscription("pass"), SubscriptionState::NotSubscribed);
}

TEST_F(ServicesTest, AnAdIsWatchedOrClosedOrNotShown) {
    // Each row makes a different step fail and gives the events expected up to there. The second
    // shows that an ad closed early still brings revenue but no reward.
    struct Case { const char* to; ServiceError failure; const char* told; } cases[] = {
        {"ads.none", ServiceError::None, "loaded displayed paid reward hidden "},
        {"ads.watch", ServiceError::Refused, "loaded displayed paid hidden "},
        {"ads.show", ServiceError::Unknown, "loaded failed "},
        {"ads.load", ServiceError::Request, "not loaded "},
    };
    auto& ads = Statics<AdMediation>();
    std::string told;
    SceneObject& owner = TheWorld().Create("owner");
    // The text pointer is captured by value because the parameter is gone by the time the event
    // fires; the literals it points to live on.
    auto hear = [&](auto& event, const char* what) { event.Register(Handler<>(&owner, [&told, what] { told += std::string(what) + " "; })); };
    hear(ads.Rewarded.Loaded, "loaded");
    hear(ads.Rewarded.LoadFailed, "not loaded");
    hear(ads.Rewarded.Displayed, "displayed");
    hear(ads.Rewarded.RevenuePaid, "paid");
    hear(ads.Rewarded.RewardReceived, "reward");
    hear(ads.Rewarded.Hidden, "hidden");
    hear(ads.Rewarded.DisplayFailed, "failed");
    for (auto& [to, failure, expected] : cases) {
        Services::Script({.to = to, .failure = failure, .times = 1});
        Wait(ads.LoadRewarded("unit"));
        // After a failed load there is nothing to show, so that row ends at "not loaded". Showing
        // gets 6 s instead of 1 so that the ad can play out.
        if (ads.IsReady("unit")) Wait(ads.ShowRewarded("unit", "chest"), 6);
        EXPECT_EQ(std::exchange(told, {}), expected);
    }
}

TEST(PromptTest, ThePlayerAnswersOnTheScreen) {
    Application game({});  // not simulated: a player is there, and sees prompts
    auto question = ServicePrompts::Ask({"Bread", "services.NothingCharged", {"$1", "services.Cancel"}});
    auto ad = ServicePrompts::Ask({.title = "Soup", .buttons = {"services.Close"}, .seconds = 5, .kind = PromptKind::Ad});  // after the question
    game.Run(1);
    SceneObject& view = *TheWorld().FindObject("ServicePrompt");
    EXPECT_TRUE(view.FindDescendant("Question")->IsActive() && !view.FindDescendant("Ad")->IsActive());
    SceneObject* second = view.FindDescendant("Second");
    EXPECT_EQ(second->FindDescendant("Title")->Get<Label>()->GetText(), "Cancel");
    Finger(game).Tap(*second, 0.1);
    // Answers are button indexes counted from 0, so the second button gives 1.
    EXPECT_EQ(question.Get(), 1);
    // The ad's 5 s count from when it appears, not from when it was asked for. More than 5.8 s
    // have passed since Ask(), yet it is still open; another 0.3 s closes it.
    game.Run(4.8);
    EXPECT_TRUE(view.FindDescendant("Ad")->IsActive() && !ad.IsDone());
    game.Run(0.3);
    EXPECT_EQ(ad.Get(), ServicePrompts::ranOut);
    EXPECT_FALSE(view.FindDescendant("Ad")->IsActive());
}

TEST_F(ServicesTest, RemoteValuesStayWhenTheServerIsAway) {
    auto& content = Statics<Content>();
    content.Add("remote.json", R"({"RemoteValues": {"Remote": {"values": {"speed": "2.5", "isOn": "TRUE"}}}})");
    content.Bind();
    OrderedMap<std::string, std::string> defaults;
    // "speed" has both a default and a remote value, "size" only a default, so the two can be told
    // apart after the restart.
    defaults["speed"] = "1";
    defaults["size"] = "3";
    auto* suite = &Statics<RemoteSuite>();
    Wait(suite->SetDefaults(defaults));
    Wait(suite->Fetch());
    // Fetching alone changes nothing: the default holds until Activate().
    EXPECT_EQ(suite->GetValue("speed").source, RemoteSource::Default);
    EXPECT_TRUE(Wait(suite->Activate()));
    Restart();
    suite = &Statics<RemoteSuite>();
    EXPECT_EQ(suite->GetValue("speed").GetNumber(), 2.5);
    EXPECT_TRUE(suite->GetValue("isOn").GetBool());
    // Activated values survive the restart, defaults don't: they have to be set again in each run.
    EXPECT_EQ(suite->GetValue("size").source, RemoteSource::Static);
}

// ---- the web ----

TEST_F(ServicesTest, ATestAnswersForTheWeb) {
    // No handler is set yet, so the simulated web can't be reached.
    EXPECT_EQ(Wait(Http::Send({.address = "https://example.com"})).failure, HttpFailure::ConnectionError);
    Http::Serve([](const HttpRequest& request) -> std::optional<HttpAnswer> {
        // An empty result means that no answer comes. The request then ends at its own limit of 3
        // s with status 0, just within the 3.1 s waited.
        if (request.address == "slow") return {};
        return HttpAnswer{.status = request.body.empty() ? 200 : 404, .headers = {{"Date", "today"}}};
    });
    EXPECT_EQ(Wait(Http::Send({.address = "x"})).GetHeader("date"), "today");
    EXPECT_EQ(Wait(Http::Send({.address = "x", .method = "POST", .body = "?"})).failure, HttpFailure::ProtocolError);
    EXPECT_EQ(Wait(Http::Send({.address = "slow", .seconds = 3}), 3.1).status, 0);
    // Escaping works on UTF-8 bytes, so "ü" becomes two codes, and a space becomes %20, not a plus
    // sign.
    EXPECT_EQ(Http::Escape("a b&ü"), "a%20b%26%C3%BC");
}

/// Answers every connection with the same text, and closes it.
struct TinyServer {
    int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    // The port stays 0, so the system picks a free one. getsockname() writes it back here for
    // GetAddress().
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    std::string answer, heard;
    std::thread thread;

    explicit TinyServer(std::string text, int connections) : answer(std::move(text)) {
        socklen_t size = sizeof address;
        bind(socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket, 4);
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
        // The thread accepts exactly this many connections and the destructor joins it, so a test
        // that makes fewer hangs at the end.
        thread = std::thread([this, connections] {
            for (int i = 0; i < connections; ++i) {
                int line = accept(socket, nullptr, nullptr);
                char buffer[4096];
                // Holds only the latest request, and is set before the answer goes out, so a
                // client that has its answer finds it filled. A failed read gives -1, which is
                // raised to 0 before it becomes an unsigned length.
                heard.assign(buffer, std::size_t(std::max<ssize_t>(read(line, buffer, sizeof buffer), 0)));
                if (write(line, answer.data(), answer.size()) < 0) heard.clear();
                close(line);
            }
        });
    }
    ~TinyServer() { thread.join(); close(socket); }
    std::string GetAddress() const { return fmt::format("http://127.0.0.1:{}/", ntohs(address.sin_port)); }
};

TEST(HttpTest, AsksARealServer) {
    Application game({.content = Folders::Game() / "tests/engine/content"});
    auto ask = [&](HttpRequest request) {
        auto task = Http::Send(std::move(request));
        // A real server needs real time, so each step of 1 ms is paired with a sleep of 1 ms, for
        // about 5 s at most.
        for (int i = 0; i < 5000 && !task.IsDone(); ++i) {
            game.Step(0.001);
            usleep(1000);
        }
        return task.Get();
    };
    // Three connections: the first POST, the request redirected from the gate, and the one that
    // wants no body.
    TinyServer server("HTTP/1.1 200 OK\r\nDate: Mon, 05 Jan 2026 08:00:00 GMT\r\nContent-Length: 5\r\n\r\nhello", 3);
    auto answer = ask({.address = server.GetAddress(), .method = "POST", .body = "{}", .headers = {{"Content-Type", "application/json"}}});
    EXPECT_EQ(answer.body, "hello");
    EXPECT_NE(server.heard.find("Content-Type: application/json"), std::string::npos);
    TinyServer gate("HTTP/1.1 302 Found\r\nLocation: " + server.GetAddress() + "\r\nContent-Length: 0\r\n\r\n", 1);
    EXPECT_EQ(ask({.address = gate.GetAddress(), .method = "POST", .body = "{}"}).body, "hello");
    EXPECT_TRUE(gate.heard.starts_with("POST") && server.heard.starts_with("GET")) << "the answer to a POST may lie elsewhere";
    answer = ask({.address = server.GetAddress(), .wantsBody = false});
    EXPECT_EQ(answer.GetHeader("date"), "Mon, 05 Jan 2026 08:00:00 GMT");
    // The server sends "hello" here too, but a request that wants no body gets only status and
    // headers.
    EXPECT_TRUE(answer.HasSucceeded() && answer.body.empty());
    EXPECT_EQ(ask({.address = "file:///etc/hostname"}).failure, HttpFailure::ConnectionError);
}

/// While true, no web address is resolved: getaddrinfo() below waits.
static std::atomic<bool> isNameless = false;

TEST(HttpTest, HoldsItsLimitWhereNobodyResolvesNames) {
    isNameless = true;
    auto begin = std::chrono::steady_clock::now();
    auto getSeconds = [&] { return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count(); };
    {
        Application game({.content = Folders::Game() / "tests/engine/content"});
        // The first request must give up after 0.3 s although its lookup is stuck. The second is
        // still open when the block ends, so destroying the game is tested with a request under
        // way.
        auto first = Http::Send({.address = "http://nobody.test", .seconds = 0.3}), second = Http::Send({.address = "http://nobody.test", .seconds = 60});
        while (!first.IsDone() && getSeconds() < 4) {
            game.Step(0.01);
            usleep(10'000);
        }
        EXPECT_EQ(first.Get().failure, HttpFailure::ConnectionError);
        EXPECT_FALSE(second.IsDone());
    }
    // Measured in real time, including the game's destruction. A stuck lookup holds for about 5 s,
    // so staying under 2 s shows that nothing waited for it.
    EXPECT_LT(getSeconds(), 2) << "nor does the end of the game wait";
    isNameless = false;
}

}  // namespace

// Takes the place of the C library's function for the whole test program. It needs C linkage and
// must stand outside the unnamed namespace, or other code would not find it by name.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* wanted, addrinfo** found) {
    // RTLD_NEXT finds the next definition after this one; calling the function by its plain name
    // would only call itself.
    static auto real = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    // Waits at most 500 times 10 ms, about 5 s, and checks the flag each time, so clearing it
    // releases a waiting lookup early.
    for (int i = 0; i < 500 && isNameless; ++i) usleep(10'000);
    return real(name, service, wanted, found);
}
