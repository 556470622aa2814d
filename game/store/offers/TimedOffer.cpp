#include "game/store/offers/TimedOffer.h"
#include "engine/shared/Hear.h"
#include "game/core/RunBoard.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/BundleStoreData.h"
#include "game/store/products/IAPItemData.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"

using Records = std::vector<TimedOffer::Record>;

void TimedOffer::OnDisable() {
    current.reset();
    OnStartOffer.Reset();
    OnEndedOffer.Reset();
}

void TimedOffer::Init() {
    current = SavedOffer();
    if (current) ReadPeriod();
    else Arm();
    Hear(KV_AlertManager::OnAsk(), BundleStore && !BundleStore->Alert.empty(), this, &TimedOffer::CallPlayer);
}

/// The mark names the offer's end, so that an offer that begins again lights the red dot again.
void TimedOffer::CallPlayer(const Mark& mark) { mark(BundleStore->Alert, IsActive(), endOffer.ticks); }

// ---- the trigger

void TimedOffer::Arm() {
    Listen(true);
    if (Trigger == TriggerType::Level) OnChangeLevel();
    if (Trigger == TriggerType::Tutorial) OnCompleteTutorial();
}

void TimedOffer::Listen(bool isOn) {
    Hear(TheRun().currentLevel->onChange, isOn && Trigger == TriggerType::Level, this, &TimedOffer::OnChangeLevel);
    Hear(TheRun().onLevelLose, isOn && Trigger == TriggerType::DefeatedLevel, this, &TimedOffer::OnLossLevel);
    Hear(TheTutorial().completedTutorials->onAdd, isOn && Trigger == TriggerType::Tutorial, this, &TimedOffer::OnCompleteTutorial);
}

void TimedOffer::OnChangeLevel() {
    if (TheRun().Level() >= TriggerLevel.GetValue()) StartOffer();
}

void TimedOffer::OnCompleteTutorial() {
    if (TheTutorial().completedTutorials->Contains(TriggerTutorial)) StartOffer();
}

// ---- beginning and end

/// Begins the offer, unless the product can't be bought: it is owned already, or the camp has no next level.
void TimedOffer::StartOffer() {
    Listen(false);
    if (IAPItem->CanBuy()) Begin({.ProductID = IAPItem->ProductId});
}

void TimedOffer::Begin(Record record) {
    current = std::move(record);
    current->EndedOffer = false;
    current->StartedTrigger = InternetTimeHelper::TimeNowString();
    ReadPeriod();
    Keep();
    OnStartOffer.Raise(this);
}

/// Calculates the end from the saved start, with a duration of whole minutes.
void TimedOffer::ReadPeriod() {
    endOffer = TimeHelper::GetPastTime(current->StartedTrigger) + TimeSpan::FromMinutes(int(GetDuration().GetTotalMinutes()));
}

TimeSpan TimedOffer::TimeLeft() const { return IsActive() ? endOffer - InternetTimeHelper::TimeNow() : TimeSpan(); }

void TimedOffer::CheckExpiry() {
    if (!IsActive() || InternetTimeHelper::TimeNow() < endOffer) return;
    current->EndedOffer = true;
    current->EndedAt = InternetTimeHelper::TimeNowString();
    Keep();
    OnEndedOffer.Raise(this);
}

/// Ends the offer after a purchase. Without a record it was never offered, so it can still begin later.
void TimedOffer::SetPurchased() {
    current = SavedOffer();
    if (current) {
        current->EndedOffer = current->Purchased = true;
        Keep();
    }
    OnEndedOffer.Raise(this);
}

// ---- the saved record

std::optional<TimedOffer::Record> TimedOffer::SavedOffer() const {
    auto records = TheStore().storeSave->Get<Records>(GetSaveKey());
    auto own = std::ranges::find(records, IAPItem->ProductId, &Record::ProductID);
    return own == records.end() ? std::nullopt : std::optional(*own);
}

bool TimedOffer::Purchased() const {
    auto saved = SavedOffer();
    return saved && saved->Purchased;
}

bool TimedOffer::WasMissed() const {
    auto saved = SavedOffer();
    return saved && saved->EndedOffer && !saved->Purchased;
}

void TimedOffer::Keep() {
    auto records = TheStore().storeSave->Get<Records>(GetSaveKey());
    auto own = std::ranges::find(records, current->ProductID, &Record::ProductID);
    if (own == records.end()) records.push_back(*current);
    else *own = *current;
    TheStore().storeSave->Set(GetSaveKey(), records);
}
