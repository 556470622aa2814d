#include "game/tutorial/pointer/QuestButtonHelper.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/scene/UIBuildingInfo.h"
#include "game/core/RunBoard.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/screen/TutorialScreen.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(QuestButtonHelper);

static constexpr float shownFor = 2;  // seconds

/// Where a kind of quest leads.
struct QuestHint {
    TutorialPointerConfiguration QuestButtonHelper::*target = nullptr;
    Usual<TabData> QuestButtonHelper::*section = nullptr;  // its opening means that the player follows; none: the quest's progress does
    bool isInBattle = false;                               // the target can't be seen from elsewhere
    int minLevel = 0;
};

static const OrderedMap<QuestType, QuestHint> hints{{
    {QuestType::Ally, {&QuestButtonHelper::alliesButton, &QuestButtonHelper::alliesTab}},
    {QuestType::Recruit, {&QuestButtonHelper::alliesButton, &QuestButtonHelper::alliesTab}},
    {QuestType::Open, {&QuestButtonHelper::supplyButton, &QuestButtonHelper::heroesTab, true, 5}},
    {QuestType::Weapon, {&QuestButtonHelper::heroButton, &QuestButtonHelper::heroesTab}},
    {QuestType::HeroTraining, {&QuestButtonHelper::heroButton, &QuestButtonHelper::heroesTab}},
    {QuestType::UpgradeRarityWeapons, {&QuestButtonHelper::heroButton, &QuestButtonHelper::heroesTab}},
    {QuestType::UpgradePerks, {&QuestButtonHelper::heroButton, &QuestButtonHelper::heroesTab}},
    {QuestType::DPS, {&QuestButtonHelper::boostButton, nullptr, true}},
    {QuestType::Challenge, {&QuestButtonHelper::challengeButton, &QuestButtonHelper::challengeTab}},
    {QuestType::CampLevel, {&QuestButtonHelper::campButton, &QuestButtonHelper::campTab}},
    {QuestType::Expeditions, {&QuestButtonHelper::campButton, &QuestButtonHelper::campTab}},
    {QuestType::UpgradeBuilding, {&QuestButtonHelper::campButton, &QuestButtonHelper::campTab}},
    {QuestType::OpenCrate, {&QuestButtonHelper::crateButton, &QuestButtonHelper::heroesTab, true}},
}};

static QuestHint FindHint(const QuestData& quest) {
    if (quest.QuestType == QuestType::Upgrade) switch (quest.UpgradeType) {
        case UpgradeType::Income: return {&QuestButtonHelper::upgradeIncome, nullptr, true};
        case UpgradeType::Attack: return {&QuestButtonHelper::upgradeAttack, nullptr, true};
        case UpgradeType::Health: return {&QuestButtonHelper::upgradeHealth, nullptr, true};
    }
    const QuestHint* hint = hints.Find(quest.QuestType);
    return hint ? *hint : QuestHint();
}

void QuestButtonHelper::OnFirstFrame() {
    QuestManager::OnUpdateQuestProgress().Register(this, &QuestButtonHelper::OnProgress);
    QuestManager::Instance()->OnUpdateQuest.Register(this, &QuestButtonHelper::HidePointer);
    TheBattle().inBossPresentation->onChange.Register(this, &QuestButtonHelper::HidePointer);
    TheProgression().onTapQuest->Register(this, &QuestButtonHelper::DoHelper);
    TheProgression().forceShowPointerHelper->Register(this, [this] { Help(true); });
    TheProgression().forceHidePointerHelper->Register(this, &QuestButtonHelper::HidePointer);
    forcePointerUpgradeAll->Register(this, [this] { if (equipmentsTab->IsOpen()) HelpWithWeapons(); });
    equipmentsTab->OnArrived.Register(this, &QuestButtonHelper::HelpWithWeapons);
    alliesTab->OnArrived.Register(this, &QuestButtonHelper::HelpWithMerging);
    if (auto camp = configuration->GetPage(QuestType::UpgradeBuilding)) camp->OnArrived.Register(this, &QuestButtonHelper::HelpWithBuilding);
}

void QuestButtonHelper::OnProgress(const UpdateQuestProgress& quest) {
    if (!std::exchange(wasCompleted, quest.Completed) && quest.Completed) sinceHint = secondsBetweenHints - secondsToCollect;
    if (quest.NewQuest && !quest.Completed && WhereIsHe() != Place::Lesson) DoHelper();
}

void QuestButtonHelper::OnFrame() {
    if (QuestManager::CurrentQuest() > questsOfBeginners || !TheRun().IsPlaying()) return;
    if (WhereIsHe() != Place::Road || IsCovered() || TheBattle().inBossPresentation->GetValue()) return;
    if ((sinceHint += Time::UnscaledDelta()) >= secondsBetweenHints) Remind();
}

/// Whether the player can do something for the quest now: beginners aren't led to where they can't.
static bool CanGoOn(const QuestData& quest) {
    if (quest.QuestType == QuestType::Upgrade) return UpgradeManager::CanPay(quest.UpgradeType);
    return quest.QuestType != QuestType::UpgradeRarityWeapons || WeaponManager::CanUpgradeAnyWeapon();
}

/// Repeats the hint for a beginner. A quest that is done has to be tapped: then the hand points at its panel.
void QuestButtonHelper::Remind() {
    sinceHint = 0;
    auto quest = QuestManager::CurrentQuestData();
    if (!quest) return;
    if (QuestManager::IsCurrentDone()) {
        if (TheBattle().finalBoss->GetValue()) return;  // the hand would lie over the giant's head and health
        ShowPointer(questPanel);
        sinceHint = secondsBetweenHints - 2 * secondsToCollect;
        return;
    }
    if (CanGoOn(*quest)) DoHelper();
}

/// Points at the stat that money buys: attack, unless only health is in reach.
void QuestButtonHelper::StatsHelper() {
    bool isHealth = !UpgradeManager::CanPay(UpgradeType::Attack) && UpgradeManager::CanPay(UpgradeType::Health);
    ShowPointer(isHealth ? upgradeHealth : upgradeAttack);
}

/// Whether the player is away from the battle, where most buttons are.
static bool IsAway() { return IsHeAt({Place::Section, Place::Camp, Place::Map}); }

/// Shows where the current quest leads, also during a tutorial. A forced hint ignores the minimum level, and isn't hidden when the
/// player follows it.
void QuestButtonHelper::Help(bool isForced) {
    auto quest = QuestManager::CurrentQuestData();
    if (!quest) return;
    if (quest->QuestType == QuestType::Tap) return ShowTapHint();
    QuestHint hint = FindHint(*quest);
    if (!hint.target || (!isForced && TheRun().Level() < hint.minLevel) || (hint.isInBattle && IsAway())) return;
    if (auto page = configuration->GetPage(quest->QuestType); page && page->MainSubtab && !page->IsLocked()) page->MainSubtab->RequestOpenSubtab(page);
    ShowPointer(this->*hint.target);
    hasAskedForBuilding = quest->QuestType == QuestType::UpgradeBuilding;
    if (isForced) return;
    hook = std::make_unique<Object>();  // its handlers aren't called yet for the progress that is being told now
    if (hint.section) (this->*hint.section)->OnOpen.Register(Handler<>(hook.get(), [this] { HidePointer(); }));
    else QuestManager::OnUpdateQuestProgress().Register(Handler<UpdateQuestProgress>(hook.get(), [this](auto&) { HidePointer(); }));
}

/// Shows the hand, and hides it again after shownFor.
void QuestButtonHelper::ShowPointer(const TutorialPointerConfiguration& at) {
    sinceHint = 0;
    delay.Kill();
    PutHandAway();
    showing = TutorialScreen::Instance()->tutorialPointer->ShowMeanwhile(at);
    delay = After(this, shownFor, Clock::Real, [this] { PutHandAway(); });
}

/// Hides the hand unless a tutorial has taken it since, which may even point at the same. One that had it before gets it back.
void QuestButtonHelper::PutHandAway() {
    if (int mine = std::exchange(showing, 0)) TutorialScreen::Instance()->tutorialPointer->Hide(mine);
}

void QuestButtonHelper::ShowTapHint() {
    delay.CompleteNow();
    showsTapHint = true;
    TheBattle().showTapHint->Raise(true);
    delay = After(this, shownFor, Clock::Real, [this] { HidePointer(); });
    hook = std::make_unique<Object>();
    TheBattle().onTapDid->RegisterPlain(Handler<>(hook.get(), [this] { HidePointer(); }));
}

void QuestButtonHelper::HidePointer() {
    hook.reset();
    delay.Kill();
    PutHandAway();
    if (std::exchange(showsTapHint, false)) TheBattle().showTapHint->Raise(false);
}

// ---- on the page where it led him

void QuestButtonHelper::HelpWithWeapons() {
    bool isThere = upgradeAllButton.Target1 && upgradeAllButton.Target1->GetObject();  // the page may still be opening
    if (QuestManager::FindOpen(QuestType::UpgradeRarityWeapons) && isThere && WeaponManager::CanUpgradeAnyWeapon()) ShowPointer(upgradeAllButton);
}

/// Points at the bench's button for a quest that needs merged allies: they merge on the bench, which is closed at first.
void QuestButtonHelper::HelpWithMerging() {
    auto quest = QuestManager::FindOpen(QuestType::Ally);
    if (!quest || quest->Tier <= 1 || !TheAllies().roster->HasMergeAvailable()) return;
    Ref<SceneObject> button = benchButton.Target1 ? benchButton.Target1->GetObject() : nullptr;
    if (button && button->IsActive()) ShowPointer(benchButton);
}

static bool IsBusy(const BuildingData& building) { return building.State() == BuildingState::InConstruction || building.State() == BuildingState::Upgrading; }

/// Points at the building that the quest is about. If the player asked for the way, also when he can't pay yet: the building's
/// panel says where to get what is missing.
void QuestButtonHelper::HelpWithBuilding() {
    bool hasAsked = std::exchange(hasAskedForBuilding, false);
    auto quest = QuestManager::FindOpen(QuestType::UpgradeBuilding);
    if (!quest || IsCovered() || WhereIsHe() == Place::Lesson) return;
    auto building = CampSectionManager::Instance()->GetBuilding(quest->Building);
    if (building && !IsBusy(*building) && (hasAsked || building->CanBeRaised())) PointAt(*building);
}

void QuestButtonHelper::PointAt(const BuildingData& building) {
    for (auto* sign : TheWorld().FindAll<UIBuildingInfo>()) {
        if (sign->GetData().Get() != &building || !wantedBuilding.Target1) continue;
        wantedBuilding.Target1->SetObject(sign->highlight);
        ShowPointer(wantedBuilding);
    }
}
