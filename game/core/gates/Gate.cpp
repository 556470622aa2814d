/*
 * Tells which condition of level, quest or purchase still keeps a gate shut, and lets a handler
 * hear when that may have changed.
 */
#include "game/core/gates/Gate.h"
#include "game/core/registry/AssetsBox.h"
#include "game/progression/quests/QuestManager.h"
#include "game/ui/toasts/UIWarnings.h"

std::string Gate::Say(const char* usual, int number) const { return (text.IsEmpty() ? LocalizedString{usual} : text).Get(number); }

std::string Gate::GetText() const {
    // The first unmet condition gives the text. At level 3, with level 5 required, it names level
    // 5 even if the quest is missing too. A level or quest of 0 or less sets no condition.
    if (int from = level.GetValue(); from > 0 && AssetsBox::Level() < from) return Say("gate.Level", from);
    if (int from = quest.GetValue(); from > 0 && QuestManager::CurrentQuest() < from) return Say("gate.Quest", from);
    if (purchase && !purchase->GetValue()) return Say("gate.Purchase", 0);
    return "";
}

void Gate::Warn() const { UIWarnings::ShowWarn(GetText()); }

void Gate::Watch(const Handler<>& changed) const {
    // Registers only with what this gate depends on, by the same tests that GetText uses.
    if (level.GetValue() > 0) AssetsBox::LevelVariable()->RegisterChange(changed);
    if (quest.GetValue() > 0) QuestManager::Instance()->OnUpdateQuest.Register(changed);
    if (purchase) purchase->RegisterChange(changed);
}
