/*
 * Sends designer-made events to the analytics service and logs them. Register ties an event to its
 * trigger, which then calls the SendEvent of the derived type; this gathers the current values,
 * sends them and ends with LogEvent, which asks ContentLog for the text. Resource events also need
 * Init first: it gives them the balance from which the next change is measured, and events with
 * the same currency name share it.
 */
#include "game/analytics/design/KV_GAEventData.h"
#include "engine/data/EnumNames.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Contains.h"
#include "engine/object/Statics.h"
#include "game/analytics/design/KV_AnalyticsManager.h"
#include "game/analytics/design/KV_AnalyticsUtility.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/KV_Utility.h"

namespace Kestrov::Analytics {

void KV_GAEventData::Register(const Object& manager) {
    // The handler holds a bare pointer to this event, so the event must neither move nor die while
    // it is registered. It is kept as a member because Unregister needs the same handler again.
    onTrigger = {&manager, [this] { SendEvent(); }};
    if (trigger) trigger->RegisterPlain(onTrigger);
}
void KV_GAEventData::Unregister() {
    if (trigger && onTrigger) trigger->UnregisterPlain(onTrigger);
}

void KV_GAEventData::RegisterTimers(Timers& timers, const Object& manager) {
    for (auto& field : customFields) if (field.type == FieldType::Timer) field.RegisterTimer(timers, manager);
}
void KV_GAEventData::UnregisterTimers() {
    for (auto& field : customFields) if (field.type == FieldType::Timer) field.UnregisterTimer();
}

ReportValues KV_GAEventData::GetCustomFieldStrings() const {
    ReportValues values;
    for (auto& field : customFields) values[field.name] = field.ValueToString();
    return values;
}

void KV_GAEventData::LogEvent() const {
    if (!KV_AnalyticsManager::ShowLogs()) return;
    std::string text = ContentLog();
    // Comparing addresses finds the first field, which gets " - " before it while later ones get a
    // comma: "... - a=1, b=2".
    for (auto& field : customFields) text += fmt::format("{}{}={}", &field == &customFields.front() ? " - " : ", ", field.name, field.ValueToString());
    KV_Utility::Log(text, KV_AnalyticsUtility::Color());
}

// ---- progression events

void KV_ProgressionEventData::SendEvent() {
    Statics<DesignEvents>().Progression(status, {GetProgression01(), GetProgression02(), GetProgression03()}, GetScore(), GetCustomFieldStrings());
    LogEvent();
}
std::string KV_ProgressionEventData::ContentLog() const {
    std::string text = fmt::format("ProgressionEvent {}", EnumName(status));
    // Empty parts are left out of the log only; SendEvent passes all three to the service as they
    // are.
    for (auto& part : {GetProgression01(), GetProgression02(), GetProgression03()}) if (!part.empty()) text += " - " + part;
    if (auto reached = GetScore()) text += fmt::format(" - Score: {}", *reached);
    return text;
}

// ---- resource events

std::string KV_ResourceEventData::GetCurrencyName() const {
    // An unset currency, or one that isn't an asset, has an empty name, which Accept then keeps
    // out of the service's list.
    auto* asset = currency ? dynamic_cast<const ConfigAsset*>(currency.Get()) : nullptr;
    return asset ? asset->name : "";
}

static void Accept(std::vector<std::string>& list, const std::string& name) {
    if (!name.empty()) AddOnce(list, name);
}

// Must run before SendEvent, since without a shared amount the difference is 0 and nothing is
// sent. UpdateValue makes the present balance the starting point, so what the player already owns
// isn't reported as income.
void KV_ResourceEventData::Init(Resources& resources) {
    Accept(Statics<DesignEvents>().resourceCurrencies, GetCurrencyName());
    Accept(Statics<DesignEvents>().resourceItemTypes, itemType);
    auto& known = resources[GetCurrencyName()];
    if (!known) known = std::make_shared<ResourceValue>();
    lastRegisteredAmount = known;
    UpdateValue();
}
void KV_ResourceEventData::UpdateValue() {
    if (lastRegisteredAmount) lastRegisteredAmount->lastValue = GetBalance();
}
double KV_ResourceEventData::GetBalance() const {
    if (auto* wallet = dynamic_cast<const KV_Currency*>(currency.Get())) return wallet->Value();
    return currency ? currency->GetValue() : 0;
}
double KV_ResourceEventData::GetAmountDifference() const { return lastRegisteredAmount ? GetBalance() - lastRegisteredAmount->lastValue : 0; }
ResourceFlow KV_ResourceEventData::GetFlowType() const {
    if (!autoFlowDetection) return flowType;
    return GetAmountDifference() >= 0 ? ResourceFlow::Source : ResourceFlow::Sink;
}

ReportValues KV_ResourceEventData::GetResourceFields() const {
    ReportValues values;
    if (showBalance) values["Balance"] = KV_AnalyticsUtility::GetFloatString(GetBalance());
    // Custom fields are written after the balance, so one that is named "Balance" replaces it.
    for (auto& [name, value] : GetCustomFieldStrings().entries) values[name] = value;
    return values;
}

void KV_ResourceEventData::SendEvent() {
    // The amount is sent without its sign, as the flow type tells the direction: with 100 reported
    // last and 70 now, 30 goes out as a Sink if the flow is detected.
    double amount = std::abs(GetAmountDifference());
    // Written as a negation so that NaN is turned away as well as 0. This also silences the other
    // events of the same currency once one of them has reported the change.
    if (!(amount > 0)) return;
    Statics<DesignEvents>().Resource(GetFlowType(), GetCurrencyName(), amount, itemType, itemId.GetValue(), GetResourceFields());
    // Must come before UpdateValue: ContentLog works out the difference anew, and would find 0
    // afterwards.
    LogEvent();
    UpdateValue();
}
std::string KV_ResourceEventData::ContentLog() const {
    // Unlike the amount that is sent, the logged one keeps its sign, so a loss of 30 shows as -30.
    std::string text = fmt::format("ResourceEvent {} {} - Amount {} - Type {} - Id {} - ", GetCurrencyName(), EnumName(GetFlowType()),
                                   KV_AnalyticsUtility::GetFloatString(GetAmountDifference()), itemType, itemId.GetValue());
    return showBalance ? text + "Balance " + KV_AnalyticsUtility::GetFloatString(GetBalance()) : text;
}

// ---- design, ad and revenue events

static std::string DescribeDesign(const std::string& name, float value) {
    return fmt::format("DesignEvent {} - {}", name, KV_AnalyticsUtility::GetFloatString(value));
}

void KV_DesignEventData::SendEvent() {
    Statics<DesignEvents>().Design(eventName, eventValue.GetValue(), GetCustomFieldStrings());
    LogEvent();
}
std::string KV_DesignEventData::ContentLog() const { return DescribeDesign(eventName, eventValue.GetValue()); }

void KV_ADEventData::SendEvent() {
    Statics<DesignEvents>().Ad(action, type, sdkName.GetValue(), placement.GetValue(), GetCustomFieldStrings());
    LogEvent();
}
std::string KV_ADEventData::ContentLog() const {
    return fmt::format("ADEvent {} {} - {} - Placement: {}", EnumName(action), EnumName(type), sdkName.GetValue(), placement.GetValue());
}

std::string KV_LTVEventData::GetEventName() const {
    // Thanks to the padding, names sort as text in the order of their levels, from 0 up to 999.
    return fmt::format("{}:{} {}:{}", part1, part2, KV_AnalyticsUtility::GetThreeDigits(level.GetValue()), part3);
}
void KV_LTVEventData::SendEvent() {
    Statics<DesignEvents>().Design(GetEventName(), eventValue.GetValue(), GetCustomFieldStrings());
    LogEvent();
}
std::string KV_LTVEventData::ContentLog() const { return DescribeDesign(GetEventName(), eventValue.GetValue()); }

}  // namespace Kestrov::Analytics
