#include "game/ui/widgets/GrowthFlash.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/motion/ElementTween.h"

REGISTER(GrowthFlash);

void GrowthFlash::Show(SceneObject& card, const std::string& gain) {
    auto& shown = *Statics<Content>().Find<Template>("GrowthFlash")->Instantiate(&card).Get<GrowthFlash>();
    Tween::CompleteAll(&card);
    Tween::PunchScale(card, Vector3(0.22f), 0.5f, Clock::Real, 6);
    ElementTween::Fade(*shown.light, 0, shown.secondsOfLight, Clock::Real).SetEase(Ease::InQuad);
    shown.gain->SetText(gain);
    auto& words = *shown.gain->Get<Element>();
    ElementTween::Slide(words, {0, shown.rises}, shown.secondsToRead, Clock::Real);
    ElementTween::Fade(words, 0, shown.secondsToRead / 3, Clock::Real).SetDelay(shown.secondsToRead * 2 / 3);
    After(&shown, shown.secondsToRead, Clock::Real, [&shown] { Destroy(shown.GetObject()); });
}
