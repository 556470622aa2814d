#include "game/level/hud/UIBoughtFactor.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/drops/KV_Drop.h"
#include "game/level/run/LevelMultiplierManager.h"

REGISTER(UIBoughtFactor);

void UIBoughtFactor::OnFirstFrame() {
    tokenArrived->Register(this, [this](const Ref<KV_Drop>& token) { if (token) ShowAward(double(token->Value())); });
}

void UIBoughtFactor::Prepare() {
    sign->GetObject().SetActive(false);
    pack->SetLocalized("level.Multiplier"_text, multipliers->amountMultipliers, multipliers->Multiplier());
    packAbout->SetLocalized(LOC_PackAbout, multipliers->amountMultipliers, multipliers->Multiplier());
}

void UIBoughtFactor::ShowAward(double factor) { award->SetText(KV_KiloFormat::FormatNumberNoCase(multipliers->Award()->GetPlain() * factor)); }

Routine UIBoughtFactor::CountUp() {
    const auto owed = multipliers->Award();
    const double plain = owed->GetPlain(), all = owed->GetFactor();
    const int pieces = std::max(1, multipliers->Multiplier() - 1);
    stock->SetText(std::to_string(multipliers->AmountLevelMultiplier()));
    bank->SetActive(!multipliers->IsFree());
    stillToCome->SetText(KV_KiloFormat::FormatNumberNoCase(plain * (all - 1)));
    sign->PopIn();
    co_await Seconds{1};
    for (int i = 1; i <= pieces; ++i) {
        double factor = 1 + (all - 1) * i / pieces;
        dropTokens->Raise({tokens, sign->GetObject().GetPosition(), factor});
        stillToCome->SetText(KV_KiloFormat::FormatNumberNoCase(plain * (all - factor)));
        co_await Seconds{0.35f};
    }
    co_await Seconds{0.2f};
    stillToCome->SetText(done.Get());
    ShowAward(all);
}
