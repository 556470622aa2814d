/*
 * Draws the level, the experience and the bar from CampLevel: at once when the object is enabled,
 * and with a moving bar when experience is earned.
 */
#include "game/camp/screens/growth/UICampLevel.h"
#include "engine/data/Registry.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/text/Texts.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/core/numbers/KV_KiloFormat.h"

REGISTER(UICampLevel);

void UICampLevel::OnFirstFrame() {
    TheCamp().campLevel->onEarnExp.Register(this, [this] { UpdateVisual(true); });
}

void UICampLevel::UpdateVisual(bool animation) {
    auto& camp = *TheCamp().campLevel;
    int level = camp.GetLevel();
    levelText->SetText(std::to_string(level));
    auto format = [](double exp) { return KV_KiloFormat::FormatNumber(std::floor(exp)); };
    // Both numbers are rounded down, so that 99.9 of 100 doesn't read as if the level were
    // reached.
    xpText->SetText(camp.IsMaxed() ? "camp.Highest"_text.Get() : format(camp.EXP()) + "/" + format(camp.ExpRequired->GetValue(level)));
    // Stopped in both cases, since an earlier tween would go on writing its own fill over the new
    // one.
    barFill.Kill();
    if (animation) barFill = ElementTween::Fill(*fillBar, camp.GetProgress(), 0.35f, Clock::Real);
    else fillBar->SetFill(camp.GetProgress());
}
