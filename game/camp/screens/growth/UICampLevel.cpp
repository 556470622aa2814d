#include "game/camp/screens/growth/UICampLevel.h"
#include "engine/data/Registry.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/camp/model/CampLevel.h"
#include "game/core/numbers/KV_KiloFormat.h"

REGISTER(UICampLevel);

void UICampLevel::OnFirstFrame() {
    campLevel->onEarnExp.Register(this, [this] { UpdateVisual(true); });
}

void UICampLevel::UpdateVisual(bool animation) {
    levelText->SetText(std::to_string(campLevel->GetLevel()));
    xpText->SetText(KV_KiloFormat::FormatNumber(std::floor(campLevel->EXP())) + "/" + KV_KiloFormat::FormatNumber(campLevel->ExpRequired->GetValue(campLevel->GetLevel())));
    barFill.Kill();
    if (animation) barFill = ElementTween::Fill(*fillBar, campLevel->GetProgress(), 0.35f, Clock::Real);
    else fillBar->SetFill(campLevel->GetProgress());
}
