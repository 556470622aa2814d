/*
 * Starts the remote service suite and carries its values into the game's variables. Configure runs
 * LoadValues under a time limit; after success, a timeout or a service failure it goes on to
 * CompleteRemoteConfig, which applies the values if it may, sets the ready flag and invokes
 * OnComplete. Analytics starts on the way, as soon as the dependencies are checked, and so doesn't
 * depend on the fetch. What other code can ask for lies in SuiteState, shared by the static
 * getters.
 */
#include "game/startup/remote/KV_ServiceSuiteInit.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/RemoteSuite.h"
#include "engine/services/offers/RewardCenter.h"
#include "engine/shared/SceneLocal.h"
#include "engine/system/Log.h"
#include "engine/time/TimeLimit.h"
#include "game/analytics/KV_Analytics.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/startup/remote/KV_DeepLinkUserType.h"
#include "game/startup/remote/KV_ServiceSuiteRemoteVariables.h"
#include "game/startup/remote/VariableAdapters.h"
#include <fmt/ranges.h>

REGISTER(KV_ServiceSuiteInit);

using Progression = KV_ServiceSuiteAnalytics::PROGRESSION;

namespace {
struct SuiteState {
    Ref<KV_ServiceSuiteInit> instance;
    bool isAnalyticsInitialized = false, isRemoteConfigInitialized = false;
    std::string experiments = "null";
};
}  // namespace

bool KV_ServiceSuiteInit::isServiceSuiteAnalyticsInitialized() { return Statics<SuiteState>().isAnalyticsInitialized; }
bool KV_ServiceSuiteInit::isServiceSuiteRemoteConfigInitialized() { return Statics<SuiteState>().isRemoteConfigInitialized; }
std::string KV_ServiceSuiteInit::AnalyticsExperiments() { return Statics<SuiteState>().experiments; }

void KV_ServiceSuiteInit::OnCreate() {
    auto& instance = Statics<SuiteState>().instance;
    // A duplicate goes before it is kept across scenes, so the first instance stays the one in
    // SuiteState.
    if (instance) return Destroy(GetObject());
    instance = this;
    TheWorld().Keep(GetObject());
}

// ---- fetching the values

Routine KV_ServiceSuiteInit::Configure() {
    // Stays true after a timeout, when the values that the suite holds are still applied. Only a
    // ServiceFailure that leaves LoadValues makes it false, and the variables then keep the values
    // they have.
    bool applies = true;
    try {
        co_await WithTimeLimit(LoadValues(), double(remoteConfigTimeoutSeconds), "Service suite Remote Config");
    } catch (const TimedOut& late) {
        Log::Info("{} Continuing with the values of an earlier run.", late.what());
    } catch (const ServiceFailure& failure) {
        applies = false;
        // LoadValues sets hasDependencies directly after the check, so it tells which stage
        // failed.
        Log::Warning("Service suite {} failed: {}", hasDependencies ? "defaults" : "dependencies", failure.what());
    }
    CompleteRemoteConfig(applies);
}

/// Values that arrive after the time limit are saved for the next start, so that nothing changes while the player fights.
Task<> KV_ServiceSuiteInit::LoadValues() {
    auto& suite = Statics<RemoteSuite>();
    co_await suite.CheckDependencies();
    hasDependencies = true;
    InitializeAnalytics();
    // A deep link that is resolved during this wait still counts in DescribePlayer, which asks
    // only once.
    co_await RealSeconds{double(timeToStartCheck)};
    DescribePlayer();
    // The defaults go in before the fetch, so the suite has something to answer with even if the
    // fetch fails.
    co_await suite.SetDefaults(CollectDefaults());
    bool isFetched = false;
    // A failure to fetch or activate ends here and doesn't reach Configure, so the values that the
    // suite already has are still applied.
    try {
        co_await suite.Fetch();
        isFetched = true;
        co_await suite.Activate();
    } catch (const ServiceFailure& failure) {
        Log::Info("KV_ServiceSuiteInit : {} failed. {}", isFetched ? "Activate" : "Fetch", failure.what());
    }
}

/// Collects the variables' initial values: nothing has changed them yet.
OrderedMap<std::string, std::string> KV_ServiceSuiteInit::CollectDefaults() const {
    OrderedMap<std::string, std::string> defaults;
    auto add = [&](auto& variables) {
        for (auto& variable : variables) defaults[variable->name] = AdaptVariable(*variable)->GetValue();
    };
    add(REMOTE_int_list);
    add(REMOTE_float_list);
    add(REMOTE_bool_list);
    add(REMOTE_string_list);
    add(REMOTE_double_list);
    return defaults;
}

void KV_ServiceSuiteInit::CompleteRemoteConfig(bool applies) {
    // An error in one value must not stop the start: the flag and OnComplete below follow in
    // either case.
    try {
        if (applies) ApplyRemoteValues();
    } catch (const std::exception& failure) {
        Log::Error("Service suite Remote Config apply failed: {}", failure.what());
    }
    // Set before the event, so that listeners which ask isServiceSuiteRemoteConfigInitialized get
    // true.
    Statics<SuiteState>().isRemoteConfigInitialized = true;
    OnComplete.Invoke();
}

void KV_ServiceSuiteInit::InitCollector() { Get<DoneFlag>()->SetValue(true); }

// ---- applying the values

static std::string TrimEach(const std::string& list) {
    auto items = Utility::Split(list, ',');
    // Removes the blanks around each item: "a:1 , b:2" becomes "a:1,b:2".
    for (auto& item : items) item = Utility::Trim(item);
    return fmt::format("{}", fmt::join(items, ","));
}

/// The value of "suite_exp" lists all experiments; if it is missing, each experiment has a key of its own.
static std::string ReadAnalyticsExperiments() {
    auto get = [](const char* key) {
        RemoteValue value = Statics<RemoteSuite>().GetValue(key);
        // A default or other local value counts as missing, so the player is reported in an
        // experiment only if the service has assigned one.
        return value.source == RemoteSource::Remote && !Utility::IsBlank(value.text) ? value.text : "";
    };
    std::string all = TrimEach(get("suite_exp"));
    if (!all.empty()) return all;
    // With "B" for multitest_1, nothing for the second key and "2" for multiply, the result is
    // "multitest_1:B,multiply:2". If all three are missing, it is "null", the same as before the
    // values were applied.
    for (auto* key : {"multitest_1", "tutorial_tips_frequence", "multiply"})
        if (std::string group = get(key); !group.empty()) all += (all.empty() ? "" : ",") + fmt::format("{}:{}", key, group);
    return all.empty() ? "null" : all;
}

void KV_ServiceSuiteInit::ApplyRemoteValues() {
    // Comes first, so the experiments are known even if applying one of the variables throws.
    Statics<SuiteState>().experiments = ReadAnalyticsExperiments();
    using Variables = KV_ServiceSuiteRemoteVariables;
    Variables::Apply(REMOTE_int_list);
    Variables::Apply(REMOTE_float_list);
    Variables::Apply(REMOTE_bool_list);
    Variables::Apply(REMOTE_string_list);
    Variables::Apply(REMOTE_double_list);
    // CollectDefaults doesn't cover these lists, so the text may well be empty; the numbers then
    // stay as they are.
    for (auto& [id, numbers] : REMOTE_intList_list)
        if (std::string text = Statics<RemoteSuite>().GetValue(id).text; !text.empty()) Variables::Apply(*numbers, text);
}

// ---- reports about the player

void KV_ServiceSuiteInit::InitializeAnalytics() {
    auto& suite = Statics<RemoteSuite>();
    suite.SetAnalyticsEnabled(true);
    // Analytics and crash reports get the same player id, so that the two can be matched.
    suite.SetUserId(TheRun().playerId->GetValue());
    suite.SetCrashUserId(TheRun().playerId->GetValue());
    Statics<SuiteState>().isAnalyticsInitialized = true;
    suite.OnMessageReceived.Register(this, [](auto& message) { Log::Info("Received a new message: {}", message); });
}

void KV_ServiceSuiteInit::DescribePlayer() {
    if (KV_DeepLinkUserType::INCENTIVIZED()) KV_Analytics::UserType("incentivized");
}

/// Sends the event once per installation. The reward centre is ready only some time after the game's start.
void KV_ServiceSuiteInit::TrySendRewardCenterDetected() {
    constexpr auto sentKey = "SentRewardCenterDetection";
    // While the reward centre isn't ready, nothing is marked as sent, and the next level start
    // tries again.
    if (!Statics<RewardCenter>().IsDataReady() || Preferences::Plain().Has(sentKey)) return;
    Statics<RemoteSuite>().LogEvent("reward_center_detected");
    Preferences::Plain().SetInt(sentKey, 1);
}

void KV_ServiceSuiteInit::Level_Start() {
    TrySendRewardCenterDetected();
    KV_ServiceSuiteAnalytics::ProgressionEvent(TheRun().Level(), Progression::START);
}
void KV_ServiceSuiteInit::Level_Win() { KV_ServiceSuiteAnalytics::ProgressionEvent(TheRun().Level(), Progression::COMPLETED); }
void KV_ServiceSuiteInit::Level_Fail() { KV_ServiceSuiteAnalytics::ProgressionEvent(TheRun().Level(), Progression::FAIL); }
