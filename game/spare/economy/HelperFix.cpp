#include "game/spare/economy/HelperFix.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Application.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/types.h"
#include "game/progression/quests/QuestManager.h"

REGISTER(HelperFix);

/// Marks itself as done first: a device is checked only once, whether or not its player qualifies.
void HelperFix::OnFirstFrame() {
    auto& stored = Preferences::Hidden();
    if (stored.GetBool(KV_KEY_SAVE)) return;
    stored.SetBool(KV_KEY_SAVE, true);
    if (Application::version == version && QuestManager::CurrentQuest() == quest)
        GameBoxHelper::GetCurrency(Currency::Money)->Earn(double(money));
}
