/*
 * Simulates an endless strip with a few pictures: the strip slides down by less than one picture's
 * height, then jumps back while the icons move on by one place. Fill() has to come before Spin(),
 * as it supplies the icons and sizes the list of shown ones. Stop() merely sets the wanted icon,
 * which Advance() feeds in and watches for.
 */
#include "game/sidegames/slots/UISlotReel.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "engine/ui/Element.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"

REGISTER(UISlotReel);

void UISlotReel::Fill(std::vector<std::string> of) {
    // Ends a spin cut short by closing, and the next line undoes the shift it left on the strip.
    Halt();
    strip->SetAnchoredPosition({0, 0});
    icons = std::move(of);
    GetObject().SetActive(!icons.empty());
    if (icons.empty()) return;
    shown.assign(symbols.size(), "");
    // Each call pushes one blank out at the bottom, so after as many calls as there are pictures
    // none is left.
    for (std::size_t i = 0; i < symbols.size(); ++i) Show(Random::Pick(icons));
}

void UISlotReel::Spin() {
    isSpinning = true;
    // Forgets the last result; otherwise the reel would feed in the old icon at once and stop on
    // it.
    wanted.clear();
    running = KV_AudioHelper::PlayLooped(SFX_ReelSpin);
}
void UISlotReel::Stop(const std::string& icon) { wanted = icon; }

void UISlotReel::Halt() {
    isSpinning = false;
    offset = 0;
    running.Stop();
}

void UISlotReel::OnFrame() {
    if (!isSpinning) return;
    // Several pictures may pass in a slow frame: with the default values, 0.2 seconds give 600
    // units, so two advances and a rest of 120. Halt() zeroes the rest, which leaves the stopped
    // reel exactly aligned.
    offset += speed * Time::UnscaledDelta();
    while (isSpinning && offset >= height) Advance();
    strip->SetAnchoredPosition({0, -offset});
}

/// Moves all pictures down by one. A picture chosen by Stop() enters at the top, and stops the reel when it reaches the middle.
void UISlotReel::Advance() {
    offset -= height;
    Show(wanted.empty() ? Random::Pick(icons) : wanted);
    // Icons are compared by name, so a random picture equal to the wanted one can stop the reel
    // sooner. Of five pictures, the one at index 2 counts.
    if (wanted.empty() || shown[symbols.size() / 2] != wanted) return;
    Halt();
    KV_AudioHelper::Play(SFX_ReelStopping);
    Tween::PunchScale(strip->GetObject(), Vector3(0.12f), 0.25f, Clock::Real);
}

void UISlotReel::Show(const std::string& above) {
    shown.insert(shown.begin(), above);
    shown.pop_back();
    for (std::size_t i = 0; i < symbols.size(); ++i) symbols[i]->SetIcon(shown[i]);
}
