#include "game/services/offline/UIOfflineIncome.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/services/Prompts.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/RunBoard.h"
#include "game/hero/HeroData.h"
#include "game/progression/Gate.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/progression/quests/QuestGoals.h"
#include "game/progression/quests/QuestManager.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/services/offline/OfflineIncomeManager.h"
#include "game/store/StoreBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"

REGISTER(UIHauler);
REGISTER(UIOfflineIncome);

static constexpr int levelsToLookAhead = 10;

void UIHauler::Show(const SavedAlly& ally, double share) {
    if (ally) AllyFaces::Show(*face, TheRoster().GetAllyData(*ally), ally->Tier);
    else if (auto hero = TheHero().equippedHero->GetValue()) AllyFaces::Show(*face, hero->name, hero->RenderMenuData.Template);
    amount->SetText(KV_KiloFormat::FormatNumberNoCase(std::floor(share)));
}

void UIOfflineIncome::OnFirstFrame() {
    manager = TheWorld().Find<OfflineIncomeManager>();
    collectButton->onClick.Register(this, &UIOfflineIncome::Collect);
    doubleButton->isPaidByAward = true;
}

/// A time in words, without seconds: they mean nothing after hours.
static std::string InMinutes(TimeSpan span) {
    return GameBoxHelper::SimpleTimeText(TimeSpan::FromMinutes(std::floor(span.TotalMinutes())));
}

/// Shows a line for each notification whose red dot is on, with the notification's own text, as the player may not have allowed
/// notifications. A tap on it collects the income, and leads there.
void UIOfflineIncome::ShowNews() {
    TheWorld().DestroyChildren(*news);
    for (auto* notice : Statics<Content>().All<KV_NotificationData>()) {
        if (!KV_AlertManager::HasAlert(notice->alert)) continue;
        SceneObject& line = newsLine->Instantiate(news.Get());
        line.FindDescendant("Icon")->Get<Picture>()->SetIcon(notice->largeIconName);
        line.FindDescendant("Title")->Get<Label>()->SetText(notice->title.Get());
        line.Get<Button>()->onClick.Register(this, [this, notice] {
            Collect();
            if (!IsOpen()) notice->leadsTo.Invoke();  // at once: other greetings wait until he comes back from there
        });
    }
    news->SetActive(!news->GetChildren().empty());
}

/// A reason to play on: the next section, if it opens soon, else the next quest; after the last quest, the next giant's level.
std::string UIOfflineIncome::GetNext() const {
    int level = TheRun().Level(), nearest = level + levelsToLookAhead + 1;
    bool hasQuest = !QuestManager::GetUpdateQuestProgress().LastCollected;
    std::string next = hasQuest ? QuestGoals::Describe(*QuestManager::GetNextToDo()) : "level.Level"_text.Get((level + 4) / 5 * 5);
    for (auto& tab : Statics<Content>().All<TabData>()) {
        int opens = tab != TheStore().storeTab && tab->IsLocked() && tab->LockedButton ? tab->LockedButton->GetGate().level.GetValue() : 0;
        if (opens <= level || opens >= nearest) continue;
        nearest = opens;
        next = fmt::format("{} ({})", tab->TabName.Get(), "level.Level"_text.Get(opens));
    }
    return next;
}

/// Divides the income among the allies by their strength. For a player without allies it shows the hero.
void UIOfflineIncome::ShowHaul(double income) {
    std::vector<SavedAlly> gang;
    std::ranges::copy_if(TheRoster().AlliesSlot(), std::back_inserter(gang), [](auto& ally) { return bool(ally); });
    if (gang.empty()) gang.push_back(nullptr);
    auto getStrength = [](const SavedAlly& ally) { return ally ? TheRoster().GetAllyDPS(*ally) : 1; };
    std::ranges::stable_sort(gang, std::greater(), getStrength);
    gang.resize(std::min(gang.size(), haulers.size()));
    double all = 0;
    for (auto& ally : gang) all += getStrength(ally);
    for (std::size_t i = 0; i < haulers.size(); ++i) {
        haulers[i]->GetObject().SetActive(i < gang.size());
        if (i >= gang.size()) continue;
        haulers[i]->Show(gang[i], income * (getStrength(gang[i]) / all));
        Tween::Scale(haulers[i]->GetObject(), 1, 0.3f, Clock::Real).SetFrom(Vector3(0)).SetDelay(0.3f + 0.2f * float(i)).SetEase(Ease::OutBack);
    }
}

void UIOfflineIncome::OnOpen() {
    inactivityTimer = 0;
    TimeSpan most = TimeSpan::FromHours(manager->configuration->MaxTime);
    subtitleText->SetLocalized("offline.Away"_text, InMinutes(manager->TimeAway()));
    limitText->SetLocalized("offline.Most"_text, InMinutes(most));
    limitText->GetObject().SetActive(manager->TimeAway() >= most + TimeSpan::FromHours(1));
    ShowHaul(manager->TotalBankCalculation());
    ShowNews();
    nextText->SetLocalized("offline.Next"_text, GetNext());
    incomeText->SetText(KV_KiloFormat::FormatNumberNoCase(std::floor(manager->TotalBankCalculation())));
    multiplyText->SetText(fmt::format("×{}", manager->configuration->GetAmountMultiply()));
    doubleButton->Setup([self = Ref(this), award = manager->Award(), times = manager->configuration->GetAmountMultiply()](CouponOrVideo::Offer paid) {
        if (award->GetFactor() > 0) return false;
        if (self) self->Claim(times, paid);
        else award->Multiply(times, paid);
        return true;
    });
}

void UIOfflineIncome::OnFrame() {
    if (!IsOpen()) return;
    inactivityTimer += ServicePrompts::GetTimeToAct();
    if (Input::IsInUse() || doubleButton->IsWatching()) inactivityTimer = 0;
    if (inactivityTimer >= autoCloseTime) Collect();
}

/// Collects the plain income, unless a video for a multiple of it is running.
void UIOfflineIncome::Collect() {
    if (!doubleButton->IsWatching()) Claim(1, CouponOrVideo::Offer::Free);
}

/// Pays the income and closes the window. If the disk refuses it, the window stays for another attempt; if that fails, too, it
/// closes, and the income waits for the next start.
void UIOfflineIncome::Claim(int multiplier, CouponOrVideo::Offer paidWith) {
    inactivityTimer = 0;
    manager->coinsFrom = incomeText->GetObject().GetPosition();
    bool isPaid = manager->Award() && manager->Award()->Multiply(multiplier, paidWith);
    if (!isPaid && !std::exchange(wasRefused, true)) return;
    if (isPaid) KV_AudioHelper::Play(claimSFX);
    if (IsOpen()) Close();
}
