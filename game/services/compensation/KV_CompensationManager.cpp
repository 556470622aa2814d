#include "engine/object/Contains.h"
#include "game/services/compensation/KV_CompensationManager.h"
#include "engine/net/Http.h"
#include "game/core/library/Utility.h"
#include "game/save/KV_SaveGroup.h"
#include "game/save/KV_SaveService.h"
#include "game/services/compensation/KV_CompensationConfiguration.h"
#include "game/services/compensation/KV_CompensationReward.h"
#include "game/services/compensation/KV_CompensationRewardsData.h"

REGISTER(KV_CompensationManager);

template <class T>
static Task<T> Ready(T answer) { co_return answer; }

// ---- the service

bool KV_CompensationManager::CanRequest(const std::string& playerId) const {
    const char* problem = nullptr;
    if (!configuration || !configuration->IsConfigured()) problem = "Compensation API is not configured.";
    else if (Utility::IsBlank(playerId)) problem = "Compensation request skipped because player id is empty.";
    if (problem && showLogs) Log::Warning("{}", problem);
    return !problem;
}

std::string KV_CompensationManager::BuildCheckUrl(const std::string& playerId) const {
    const std::string& address = configuration->CompensationApiUrl();
    std::string url = fmt::format("{}{}action=check&playerId={}&appVersion={}", address, address.find('?') == address.npos ? '?' : '&',
                                  Http::Escape(playerId), Http::Escape(configuration->AppVersion()));
    return configuration->HasApiKey() ? url + "&apiKey=" + Http::Escape(configuration->ApiKey()) : url;
}

Task<std::optional<std::string>> KV_CompensationManager::SendRequestAsync(HttpRequest request, std::string operation) {
    HttpAnswer answer = co_await Http::Send(std::move(request));
    if (answer.HasSucceeded()) co_return answer.body;
    Log::Warning("Compensation {} request failed: {} HTTP {} - {}", operation, NameOf(answer.failure), answer.status, answer.error);
    co_return std::nullopt;
}

template <class T>
static std::optional<T> ReadAnswer(const std::optional<std::string>& text, std::string_view operation) {
    if (!text || Utility::IsBlank(*text)) return {};
    try {
        return Services::Parse<T>(operation, *text);
    } catch (const JsonError& error) {
        Log::Warning("Compensation {} failed: {}", operation, error.what());
        return {};
    }
}

auto KV_CompensationManager::CheckCompensationsAsync(const std::string& playerId) -> Task<Check> {
    if (IsCheckRunning()) return *runningCheck;
    if (checkedThisSession) return Ready(lastCheckResponse);
    if (!CanRequest(playerId)) {
        if (rewardsData) rewardsData->Clear();
        return Ready(Check());
    }
    checkedThisSession = true;
    runningCheck = AskForCompensations(playerId);
    return *runningCheck;
}

auto KV_CompensationManager::AskForCompensations(std::string playerId) -> Task<Check> {
    HttpRequest request{.address = BuildCheckUrl(playerId), .seconds = double(configuration->RequestTimeoutSeconds())};
    auto text = co_await SendRequestAsync(std::move(request), "check");
    co_return lastCheckResponse = ReadAnswer<CompensationCheckResponse>(text, "check");
}

auto KV_CompensationManager::ClaimCompensationAsync(const std::string& playerId, const std::string& compensationId) -> Task<Claim> {
    if (IsClaimRunning()) return compensationId == runningClaimCompensationId ? *runningClaim : Ready(Claim());
    if (!CanRequest(playerId) || Utility::IsBlank(compensationId)) return Ready(Claim());
    runningClaimCompensationId = compensationId;
    runningClaim = SendClaim(playerId, compensationId);
    return *runningClaim;
}

HttpRequest KV_CompensationManager::BuildClaim(const std::string& playerId, const std::string& compensationId) const {
    JsonWriter body;
    body.BeginObject();
    body.Key("action");
    body.Text("claim");
    body.Key("playerId");
    body.Text(playerId);
    body.Key("appVersion");
    body.Text(configuration->AppVersion());
    body.Key("compensationId");
    body.Text(compensationId);
    if (configuration->HasApiKey()) {
        body.Key("apiKey");
        body.Text(configuration->ApiKey());
    }
    body.EndObject();
    return {.address = configuration->CompensationApiUrl(), .method = "POST", .body = body.TakeResult(),
            .headers = {{"Content-Type", "application/json"}}, .seconds = double(configuration->RequestTimeoutSeconds())};
}

auto KV_CompensationManager::SendClaim(std::string playerId, std::string compensationId) -> Task<Claim> {
    auto text = co_await SendRequestAsync(BuildClaim(playerId, compensationId), "claim");
    runningClaimCompensationId.clear();
    co_return ReadAnswer<CompensationClaimResponse>(text, "claim");
}

// ---- compensations that wait for the player

auto KV_CompensationManager::CheckAndPopulateRewardsAsync(std::string playerId) -> Task<Check> {
    Clear();
    Check answer = co_await CheckCompensationsAsync(playerId);
    Clear();
    // A claim that a kill has cut off comes first: the service counts it as claimed, and doesn't list it any more.
    std::vector<CompensationData> waiting = save->Get<std::vector<CompensationData>>("Claiming");
    if (answer && answer->HasValidCompensations()) waiting.insert(waiting.end(), answer->compensations.begin(), answer->compensations.end());
    if (answer && answer->success) SetPendingCompensations(waiting);
    ShowNextPendingCompensation();
    co_return answer;
}

/// True if none of the rewards can be granted, as their types are unknown or their amounts unreadable. The service goes on owing them:
/// a later version, or a corrected answer, can grant them.
static bool BringsNothingYet(const CompensationData& one) {
    return !one.rewards.empty() && KV_CompensationRewardMapper::ToRewards(one.rewards).empty();
}

void KV_CompensationManager::SetPendingCompensations(const std::vector<CompensationData>& list) {
    pendingCompensations.clear();
    for (auto& one : list) {
        bool isKnown = std::ranges::find(pendingCompensations, one.compensationId, &CompensationData::compensationId) != pendingCompensations.end();
        if (Utility::IsBlank(one.compensationId) || isKnown || WasGranted(one.compensationId) || BringsNothingYet(one)) continue;
        pendingCompensations.push_back(one);
    }
}

void KV_CompensationManager::ShowNextPendingCompensation() {
    if (!rewardsData) return;
    if (pendingCompensations.empty()) rewardsData->Clear();
    else rewardsData->SetCompensation(pendingCompensations.front());
}

/// Claims the compensation that the player has tapped. Its id is kept during the request, since rewardsData may change meanwhile.
auto KV_CompensationManager::ClaimCurrentCompensationAsync(std::string playerId) -> Task<Claim> {
    if (!rewardsData || !rewardsData->HasCompensation()) co_return std::nullopt;
    std::string id = rewardsData->CompensationId();
    if (!KeepClaim(id)) co_return std::nullopt;
    Claim answer = co_await ClaimCompensationAsync(playerId, id);
    if (answer && !Utility::IsBlank(answer->compensationId) && answer->compensationId != id) {
        Log::Warning("Compensation claim failed: the answer for '{}' is about '{}'", id, answer->compensationId);
        co_return std::nullopt;
    }
    if (answer && !answer->success) KeepClaim("");  // the service has refused the claim
    co_return answer;
}

bool KV_CompensationManager::KeepClaim(const std::string& id) {
    std::vector<CompensationData> claims;
    std::ranges::copy_if(pendingCompensations, std::back_inserter(claims), [&](auto& one) { return one.compensationId == id; });
    save->Set("Claiming", claims);
    try {
        KV_SaveService::CheckpointLocal();
        return true;
    } catch (const std::exception& error) {
        Log::Warning("Compensation claim could not be stored: {}", error.what());
        return false;
    }
}

bool KV_CompensationManager::WasGranted(const std::string& id) const {
    auto granted = save->Get<std::vector<std::string>>("Granted");
    return Contains(granted, id);
}

/// Remembers the compensation as granted. That is saved together with the rewards that are paid in the same frame.
bool KV_CompensationManager::BeginGrant(const std::string& id) {
    if (WasGranted(id)) return false;
    auto granted = save->Get<std::vector<std::string>>("Granted");
    granted.push_back(id);
    save->Set("Granted", granted);
    return true;
}

void KV_CompensationManager::ConfirmCompensationHandled(const std::string& id) {
    RemoveFromPendingCompensations(id);
    RemoveFromLastCheckResponse(id);
    KeepClaim("");
    ShowNextPendingCompensation();
}

void KV_CompensationManager::RemoveFromPendingCompensations(const std::string& id) {
    std::erase_if(pendingCompensations, [&](auto& one) { return one.compensationId == id; });
}

void KV_CompensationManager::RemoveFromLastCheckResponse(const std::string& id) {
    if (!lastCheckResponse) return;
    std::erase_if(lastCheckResponse->compensations, [&](auto& one) { return one.compensationId == id; });
    lastCheckResponse->hasCompensation = !lastCheckResponse->compensations.empty();
}

void KV_CompensationManager::Clear() {
    pendingCompensations.clear();
    if (rewardsData) rewardsData->Clear();
}

void KV_CompensationManager::ResetSession() {
    checkedThisSession = false;
    runningCheck.reset();
    runningClaim.reset();
    lastCheckResponse.reset();
    runningClaimCompensationId.clear();
    Clear();
}
