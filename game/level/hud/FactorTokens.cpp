#include "game/level/hud/FactorTokens.h"
#include "engine/ui/Label.h"
#include "game/core/numbers/KV_KiloFormat.h"

Routine FlyToAward(FactorTokens tokens, double award, int factor) {
    auto showRest = [&](int left) { if (tokens.stillToCome) tokens.stillToCome->SetText(KV_KiloFormat::FormatNumberNoCase(award * left)); };
    showRest(factor - 1);
    co_await Seconds{1};
    for (int i = 1; i < factor; ++i) {
        tokens.drop->Raise({tokens.pool, tokens.from->GetPosition(), float(i + 1)});
        showRest(factor - 1 - i);
        co_await Seconds{0.35f};
    }
    co_await Seconds{0.2f};
}
