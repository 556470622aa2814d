// The two offerwalls: the classic one, which the player opens, and one that may take the place of a video. Each is an
// OfferwallInstance in the template "OfferwallService" of content/services/offerwall; a KV_OW_InstanceAttributionHelper beside it
// enters it in KV_OW_InstanceManager.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "engine/shared/SharedVariable.h"
#include <functional>

class OfferwallRewardReport;
struct OfferwallReport;

/// One offerwall. Only one thing at a time may cover the game, so it needs a ticket of the NativePresentationCoordinator. It
/// hides the ad banner while it is shown.
class OfferwallInstance : public Component {
public:
    std::string adUnit;  // empty: it never shows
    Usual<SharedInt> offersForVideos;  // percent of the videos that it replaces
    Needed<OfferwallRewardReport> rewardReport;
    CallList<> onClosed;  // the player has closed it

    /// Shows the wall; false if it can't. Calls `opened` before it returns, later `closed` if the player ends it, or
    /// `cancelled` if anything else does.
    bool Show(const std::function<void()>& opened, std::function<void()> cancelled, std::function<void()> closed = {});
    void Cancel();

    FIELDS(OfferwallInstance, Component, adUnit, offersForVideos, rewardReport, onClosed)

protected:
    void OnFirstFrame() override;
    void OnFocus(bool hasFocus) override;
    void OnDisable() override { Cancel(); }

private:
    void End();
    void Close();
    void Earn(const OfferwallReport&);
    std::function<void()> complete, whenClosed;  // complete gives the ticket back
    std::function<bool()> beginClosing;
};

/// Where code finds both walls: Statics<KV_OW_InstanceManager>().
struct KV_OW_InstanceManager {
    Ref<OfferwallInstance> OW_CLASSIC_Instance, OW_REWARD_Instance;
    double lastTotalRevenue_Registered = 0;  // both walls report the same earning
};

class KV_OW_InstanceAttributionHelper : public Component {
public:
    enum class OW_TYPE { CLASSIC, REWARD };
    OW_TYPE ow_type = OW_TYPE::CLASSIC;
    FIELDS(KV_OW_InstanceAttributionHelper, Component, ow_type)
protected:
    void OnFirstFrame() override;
};
NAMES(KV_OW_InstanceAttributionHelper::OW_TYPE, CLASSIC, REWARD)

/// Removes the walls that are switched off.
class KV_OW_DestroyerManager : public Component {
public:
    Usual<SharedBool> offersEnabled;

    void CheckIfIsToDestroy();
    static void DestroyThisObject(const Ref<OfferwallInstance>&);

    FIELDS(KV_OW_DestroyerManager, Component, offersEnabled)
    OPERATIONS(KV_OW_DestroyerManager, CheckIfIsToDestroy)
};
