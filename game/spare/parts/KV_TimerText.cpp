/*
 * Builds the text from the largest shown unit down. With autoUpdate the time is fetched in each
 * frame; otherwise a caller passes it to UpdateText().
 */
#include "game/spare/parts/KV_TimerText.h"
#include "engine/data/Registry.h"
#include "engine/text/NumberText.h"
#include "engine/ui/Label.h"

REGISTER(KV_TimerText);

void KV_TimerText::OnFrame() {
    if (!autoUpdate || !GetRemainingTimeFunc) return;
    TimeSpan remaining = GetRemainingTimeFunc();
    // Written before the event, so that listeners of Completed find the label already at zero.
    UpdateText(remaining);
    if (remaining.ticks <= 0) Completed.Raise();
}

void KV_TimerText::UpdateText(TimeSpan remaining) {
    if (timerText) timerText->SetText(MakeText(remaining));
}

std::string KV_TimerText::MakeText(TimeSpan left) const {
    left = std::max(left, TimeSpan{});
    auto isShown = [](TimeDisplayMode mode, int value) { return mode == TimeDisplayMode::Always || value > 0; };
    std::string text = beforeText.empty() ? "" : beforeText + " ";
    // A larger unit brings the smaller ones along: 1 day and 5 minutes give "1d 0:05:00", while 45
    // seconds alone give "45".
    bool hasDays = isShown(displayDays, left.Days()), hasHours = hasDays || isShown(displayHours, left.Hours());
    bool hasMinutes = hasHours || isShown(displayMinutes, left.Minutes());
    if (hasDays) text += fmt::format("{}d ", left.Days());
    if (hasHours) text += fmt::format("{}:", left.Hours());
    if (hasMinutes) text += NumberText(left.Minutes(), hasHours ? "00" : "0");
    if (displaySeconds) text += (hasMinutes ? ":" : "") + NumberText(left.Seconds(), hasMinutes ? "00" : "0");
    // Two digits that wrap at 100: 12,345,678 ticks give 123, of which 23 is shown.
    if (displayDecimals) text += fmt::format("{}{:02}", displaySeconds ? ":" : "", left.ticks / 100'000 % 100);
    return afterText.empty() ? text : text + " " + afterText;
}
