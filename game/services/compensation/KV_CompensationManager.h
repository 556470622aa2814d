// Compensations: rewards that a web service owes single players. This class asks the service once in each run, and claims the
// compensations that the player collects. It grants nothing itself: UICompensation does that, after BeginGrant has allowed it. A
// claim is saved before the service hears of it, so that a kill in between neither loses a reward nor pays it twice. There is one
// manager, "@Compensations".
#pragma once
#include "engine/services/compensation/CompensationServer.h"
#include "engine/time/Routine.h"

class KV_CompensationConfiguration;
class KV_CompensationRewardsData;
class KV_SaveGroup;
struct HttpRequest;

class KV_CompensationManager : public ConfigAsset {
public:
    using Check = std::optional<CompensationCheckResponse>;  // empty: no answer, or one that can't be read
    using Claim = std::optional<CompensationClaimResponse>;

    Usual<KV_CompensationConfiguration> configuration{"CompensationService"};
    Usual<KV_CompensationRewardsData> rewardsData{"Compensation"};
    Usual<KV_SaveGroup> save{"CompensationSave"};
    bool showLogs = false;

    // ---- the service
    bool CanRequest(const std::string& playerId) const;
    std::string BuildCheckUrl(const std::string& playerId) const;
    Task<Check> CheckCompensationsAsync(const std::string& playerId);  // asks once in a run; later calls get the same answer
    Task<Claim> ClaimCompensationAsync(const std::string& playerId, const std::string& compensationId);  // one at a time
    static Task<std::optional<std::string>> SendRequestAsync(HttpRequest, std::string operation);
    bool CheckedThisSession() const { return checkedThisSession; }
    bool IsCheckRunning() const { return runningCheck && !runningCheck->IsDone(); }
    bool IsClaimRunning() const { return runningClaim && !runningClaim->IsDone(); }
    const Ref<KV_CompensationRewardsData>& RewardsData() const { return rewardsData; }

    // ---- compensations that wait for the player
    Task<Check> CheckAndPopulateRewardsAsync(std::string playerId);
    Task<Claim> ClaimCurrentCompensationAsync(std::string playerId);
    bool BeginGrant(const std::string& compensationId);  // false: the player has it already
    void ConfirmCompensationHandled(const std::string& compensationId);
    void ShowNextPendingCompensation();
    void ResetSession();

    FIELDS(KV_CompensationManager, ConfigAsset, configuration, rewardsData, save, showLogs)

protected:
    void OnEnable() override { ResetSession(); }
    void OnDisable() override { runningCheck.reset(); runningClaim.reset(); }  // running tasks would keep this object alive

private:
    Task<Check> AskForCompensations(std::string playerId);
    Task<Claim> SendClaim(std::string playerId, std::string compensationId);
    HttpRequest BuildClaim(const std::string& playerId, const std::string& compensationId) const;

    void Clear();
    void SetPendingCompensations(const std::vector<CompensationData>&);
    void RemoveFromPendingCompensations(const std::string& id);
    void RemoveFromLastCheckResponse(const std::string& id);
    bool WasGranted(const std::string& id) const;
    bool KeepClaim(const std::string& id);  // saves the claim; false if the disk refuses

    std::vector<CompensationData> pendingCompensations;
    bool checkedThisSession = false;
    std::optional<Task<Check>> runningCheck;
    std::optional<Task<Claim>> runningClaim;
    std::string runningClaimCompensationId;
    Check lastCheckResponse;
};
