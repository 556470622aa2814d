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
    int level = campLevel->GetLevel();
    bool isHighest = level >= campLevel->MaxLevel;
    float progress = isHighest ? 1 : campLevel->GetProgress();
    levelText->SetText(std::to_string(level));
    auto format = [](double exp) { return KV_KiloFormat::FormatNumber(std::floor(exp)); };
    xpText->SetText(isHighest ? format(campLevel->EXP()) : format(campLevel->ExpOfLevel()) + "/" + format(campLevel->ExpToNextLevel()));
    barFill.Kill();
    if (animation) barFill = ElementTween::Fill(*fillBar, progress, 0.35f, Clock::Real);
    else fillBar->SetFill(progress);
}
