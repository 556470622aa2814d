/*
 * Runs once a frame: asks the manager whether a wait for energy is under way, and either writes
 * the remaining time into the label or disables it.
 */
#include "game/spare/economy/energy/KV_EnergyTimer.h"
#include "engine/ui/Label.h"
#include "game/spare/economy/energy/KV_EnergyManager.h"

REGISTER(KV_EnergyTimer);

/// " 1d 2:05:09:40". A colon joins each part to the one before it, if that is shown.
std::string KV_EnergyTimer::Write(TimeSpan left) const {
    std::string text = beforeText;
    if (format & Days && left.Days() > 0) text += fmt::format(" {}d", left.Days());
    if (format & Hours) text += fmt::format(" {}", left.Hours());
    // Minutes are padded only behind hours: 5 minutes give ":05" after an hour and " 5" alone.
    if (format & Minutes) text += format & Hours ? fmt::format(":{:02}", left.Minutes()) : fmt::format(" {}", left.Minutes());
    if (format & Seconds) text += fmt::format("{}{:02}", format & Minutes ? ':' : ' ', left.Seconds());
    // Divides down to whole hundredths, then drops the full seconds: 9.4 seconds are 940
    // hundredths, which leaves 40.
    int hundredths = int(left.ticks / (TimeSpan::perSecond / 100) % 100);
    if (format & Decimals) text += fmt::format("{}{:02}", format & Seconds ? ':' : ' ', hundredths);
    return text + afterText;
}

void KV_EnergyTimer::OnFrame() {
    bool isShown = !manager->IsFull() && !manager->RetrievingTime();
    if (isShown) timerText->SetText(Write(manager->TimeLeft()));
    timerText->SetEnabled(isShown);
}
