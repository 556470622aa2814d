// Events that designers describe as data: what raises them, and which values go along. KV_AnalyticsManager has lists of them.
#pragma once
#include "engine/services/Analytics.h"
#include "game/analytics/design/KV_AnalyticsField.h"

namespace Kestrov::Analytics {

struct KV_GAEventData {
    std::vector<KV_AnalyticsField> customFields;
    Ref<SharedVoidEvent> trigger;  // sends it

    virtual ~KV_GAEventData() = default;
    virtual void SendEvent() {}
    virtual std::string ContentLog() const { return {}; }

    void Register(const Object& manager);
    void Unregister();
    void RegisterTimers(Timers&, const Object& manager);
    void UnregisterTimers();
    ReportValues GetCustomFieldStrings() const;
    void LogEvent() const;  // if KV_AnalyticsManager::ShowLogs() is on

    FIELDS(KV_GAEventData, NoBase, customFields, trigger)

private:
    Handler<> onTrigger;
};

struct KV_ProgressionEventData : KV_GAEventData {
    ProgressionStatus status = ProgressionStatus::Start;
    KV_AnalyticsField progression01, progression02, progression03;
    bool useScore = false;
    Ref<SharedInt> score;

    std::string GetProgression01() const { return progression01.ToString(); }
    std::string GetProgression02() const { return progression02.ToString(); }
    std::string GetProgression03() const { return progression03.ToString(); }
    void SendEvent() override;
    std::string ContentLog() const override;
    FIELDS(KV_ProgressionEventData, KV_GAEventData, status, progression01, progression02, progression03, useScore, score)

private:
    std::optional<int> GetScore() const { return useScore && score ? std::optional(score->GetValue()) : std::nullopt; }
};

/// The last reported balance of a currency. All events about the currency share it, so that only the first one reports a change.
struct ResourceValue {
    double lastValue = 0;
};
using Resources = std::map<std::string, std::shared_ptr<ResourceValue>>;

struct KV_ResourceEventData : KV_GAEventData {
    Ref<SharedValue<float>> currency;  // a wallet or a variable, whose name is reported
    ResourceFlow flowType = ResourceFlow::Source;
    bool autoFlowDetection = true;  // a balance that grew is a source, whatever flowType says
    bool showBalance = false;
    std::string itemType;
    KV_SharedStringReference itemId;

    void Init(Resources&);
    void UpdateValue();
    double GetAmountDifference() const;
    ResourceFlow GetFlowType() const;
    std::size_t FieldsCount() const { return customFields.size() + showBalance; }
    void SendEvent() override;
    std::string ContentLog() const override;
    FIELDS(KV_ResourceEventData, KV_GAEventData, currency, flowType, autoFlowDetection, showBalance, itemType, itemId)

private:
    double GetBalance() const;  // a double, since a wallet can hold more than a float
    std::string GetCurrencyName() const;
    ReportValues GetResourceFields() const;
    std::shared_ptr<ResourceValue> lastRegisteredAmount;  // while the manager is enabled
};

struct KV_DesignEventData : KV_GAEventData {
    std::string eventName;
    KV_SharedFloatReference eventValue;

    void SendEvent() override;
    std::string ContentLog() const override;
    FIELDS(KV_DesignEventData, KV_GAEventData, eventName, eventValue)
};

struct KV_ADEventData : KV_GAEventData {
    AdAction action = AdAction::Show;
    AdType type = AdType::RewardedVideo;
    KV_SharedStringReference sdkName, placement;

    void SendEvent() override;
    std::string ContentLog() const override;
    FIELDS(KV_ADEventData, KV_GAEventData, action, type, sdkName, placement)
};

/// The revenue from the player so far (lifetime value): "ltv:ads 004:rv", where the number is his level.
struct KV_LTVEventData : KV_GAEventData {
    std::string part1, part2, part3;
    KV_SharedIntReference level;
    KV_SharedFloatReference eventValue;

    std::string GetEventName() const;
    void SendEvent() override;
    std::string ContentLog() const override;
    FIELDS(KV_LTVEventData, KV_GAEventData, part1, part2, part3, level, eventValue)
};

}  // namespace Kestrov::Analytics
