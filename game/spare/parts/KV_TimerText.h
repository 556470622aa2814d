// Writes how much time is left: "2:03:04".
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "engine/time/DateTime.h"
#include <functional>

class Label;

class KV_TimerText : public Component {
public:
    // IfNeeded shows a unit if its value is above zero or a larger unit is shown. Always shows it
    // even at zero.
    enum class TimeDisplayMode { IfNeeded, Always };

    bool autoUpdate = false;
    Ref<Label> timerText;
    // A space separates each from the time, and is left out when the text is empty.
    std::string beforeText, afterText;
    TimeDisplayMode displayDays = TimeDisplayMode::IfNeeded, displayHours = TimeDisplayMode::IfNeeded,
                    displayMinutes = TimeDisplayMode::IfNeeded;
    bool displaySeconds = true, displayDecimals = false;
    // Not among the FIELDS, so code has to set it; while it is empty, OnFrame() does nothing, even
    // with autoUpdate.
    std::function<TimeSpan()> GetRemainingTimeFunc;  // asked every frame with autoUpdate
    Event<> Completed;                               // in every frame in which no time is left

    Label* GetText() const { return timerText.Get(); }
    void UpdateText(TimeSpan);
    std::string MakeText(TimeSpan) const;

    FIELDS(KV_TimerText, Component, autoUpdate, timerText, beforeText, afterText, displayDays, displayHours, displayMinutes,
           displaySeconds, displayDecimals)

protected:
    void OnFrame() override;
};
NAMES(KV_TimerText::TimeDisplayMode, IfNeeded, Always)
