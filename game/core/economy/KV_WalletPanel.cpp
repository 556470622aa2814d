#include "game/core/economy/KV_WalletPanel.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Label.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"

REGISTER(KV_WalletPanel);

void KV_WalletPanel::OnFirstFrame() {
    currency->AmountChangedEvent.Register(this, &KV_WalletPanel::Show);
    currency->EarnedEvent.Register(this, &KV_WalletPanel::Punch);
    Show();
}

void KV_WalletPanel::Show() {
    amountText->SetText(abbreviateValue ? KV_KiloFormat::FormatNumber(currency->Value(), false) : fmt::format("{:.0f}", currency->Value()));
}

void KV_WalletPanel::Punch() {
    if (!Tween::IsAnyRunning(&GetObject())) Tween::PunchScale(GetObject(), Vector3(punchIntensity), 0.3f, Clock::Real);
}
