/*
 * Gives a drop the look that fits its amount, and splits a currency drop's payment from its
 * display.
 */
#include "game/economy/drops/KV_Drop.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"

REGISTER(KV_DropAnimation);
REGISTER(KV_Drop);
REGISTER(KV_CurrencyDrop);

void KV_Drop::SetValue(double to) {
    value = to;
    Ref<SceneObject> look = states.empty() ? nullptr : states.front().obj;
    // With states from 0, 10 and 100, a value of 50 shows the second. A value below them all shows
    // the first.
    for (auto& state : states) {
        if (state.obj) state.obj->SetActive(false);
        if (state.fromValue <= value) look = state.obj;
    }
    if (look) look->SetActive(true);
    onSetValue.Invoke(float(value));
}

void KV_CurrencyDrop::OnCollect() { if (currency) currency->Earn(Value(), false); }
void KV_CurrencyDrop::OnComplete() {
    if (currency) currency->Refresh();
    KV_AudioHelper::Play(arrival);
}
