#include "game/hero/training/HeroTreesManager.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/skills/PassiveSkills.h"
#include "game/hero/training/HeroTree.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"

REGISTER(HeroTreesManager);
REGISTER_AS(SharedEvent<OnTraningData>, OnTraningDataEvent);

static constexpr float minutesOfLongTraining = 359;

std::string HeroTreesManager::GetAlert(const HeroData& hero) { return "Hero/Training/" + hero.name; }

static const HeroTreeData* GetTree(const Ref<HeroData>& hero) {
    return hero && !hero->Locked() && hero->TrainingTree ? hero->TrainingTree->Data.get() : nullptr;
}

/// Whether a node was never trained. HasMore() stays true for much longer, because the last node of each tree has many levels.
static bool HasNew(const HeroTreeData& tree) {
    return std::ranges::any_of(tree.Infos.entries, [&](auto& node) { return tree.Purchases.GetAmountTrained(node.first) == 0; });
}
static bool HasMore(const HeroTreeData& tree) { return tree.HasMore(); }

/// The hero who plays, as long as he has nodes that were never trained. Then any hero who isn't in training, those with such nodes first.
Ref<HeroData> HeroTreesManager::GetTrainee() {
    auto equipped = TheHero().equippedHero->GetValue();
    if (auto* tree = GetTree(equipped); tree && HasNew(*tree)) return equipped;
    auto& all = TheHero().heroes->View();
    for (auto wants : {HasNew, HasMore}) {
        auto learns = [wants](const Ref<HeroData>& hero) {
            auto* tree = GetTree(hero);
            return tree && tree->Purchases.IsAnyTraining().empty() && wants(*tree);
        };
        if (learns(equipped)) return equipped;
        if (auto other = std::ranges::find_if(all, learns); other != all.end()) return *other;
    }
    return equipped;
}

void HeroTreesManager::OnCreate() {
    for (auto& hero : TheHero().heroes->View())
        if (hero->TrainingTree) hero->TrainingTree->Initialize([&] { ListenTo(*hero); });
    passiveSkills->SetHeroes(TheHero().heroes->View());
    passiveSkills->Initialize();
    KV_AlertManager::OnAsk().Register(this, &HeroTreesManager::CallPlayer);
    initialized = true;
    Count();
}

void HeroTreesManager::ListenTo(HeroData& hero) {
    HeroTreeData& tree = *hero.TrainingTree->Data;
    tree.OnStartTraining.Register(this, [this](const HeroNodeTraining& record) {
        KV_AudioHelper::Play(SFX_StartTraining);
        if (record.GetTrainingTime() >= minutesOfLongTraining) TheHero().onStartLongerTraining->Raise();
    });
    tree.OnFinishTraining.Register(this, [this, who = Ref<HeroData>(&hero)](const std::string& node, bool forced) {
        if (!forced && !trainingTab->IsOpen()) {
            KV_AlertManager::AddAlert(GetAlert(*who));
            if (who->TrainingTree->Data->HasMore()) TheHero().heroToTrain->SetValue(who);  // the page opens with him then
        }
        KV_AudioHelper::Play(SFX_EndTraining);
        if (initialized) Count();
        onTrained->Raise({who, node});
    });
}

void HeroTreesManager::Count() {
    int sum = 0;
    for (auto& hero : TheHero().heroes->View())
        if (hero->TrainingTree) sum += hero->TrainingTree->Data->Purchases.AmountTrained();
    TheHero().amountTrained->SetValue(sum);
}

void HeroTreesManager::OnFrame() {
    if (!cont.IsDue()) return;
    for (auto& hero : TheHero().heroes->View())
        if (!hero->Locked() && hero->TrainingTree) hero->TrainingTree->Data->Purchases.CheckTrained();
}

void HeroTreesManager::CallPlayer(const Mark& mark) {
    auto hero = GetTrainee();
    if (!hero || !hero->TrainingTree || trainingTab->IsLocked()) return;
    mark(GetAlert(*hero) + "/Next", hero->TrainingTree->Data->CanTrainAny(GameBoxHelper::GetCurrency(Currency::Food)->Value()));
}

/// When the player leaves the game, leaves a notification for the end of each training.
void HeroTreesManager::OnPause(bool isPaused) {
    if (!isPaused) return;
    for (auto& hero : TheHero().heroes->View()) {
        auto* training = hero->TrainingTree ? &hero->TrainingTree->Data->Purchases : nullptr;
        if (auto record = training ? training->Find(training->IsAnyTraining()) : nullptr)
            PushNotificationExtensions::LeaveNotice(heroTrainingNotification, TimeSpan::FromMinutes(int(record->RemainingTrainingTime())));
    }
}
