#include "game/economy/crates/CrateManager.h"
#include "engine/data/Content.h"
#include "engine/time/Time.h"
#include "engine/view/camera/Camera.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/crates/Crate.h"
#include "game/economy/crates/CrateConfiguration.h"
#include "game/economy/crates/PopupCrateData.h"
#include "game/economy/rewards/Worth.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/progression/Gate.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(CrateManager);
REGISTER_AS(SharedEvent<PopupCrateData>, PopupCrateDataEvent);

static constexpr float farBehind = 4;  // metres
static constexpr const char* crateKey = "CrateOnRoad";

void CrateManager::OnCreate() {
    crate->Hide();
    crate->SetUp([this](Vector3 position) { Collect(position); });
    TheRun().beforeLoadingLevel->Register(this, &CrateManager::StartLevel);
    TheRun().gameState->onChange.Register(this, [this](KV_GameState state) { if (state == KV_GameState::GameOver) PayNow(); });
    TheEconomy().onCollectCrate->Register(this, [this] { Owe(nullptr); });
    spawnMaterialCrate->Register(this, &CrateManager::SpawnCrateMaterialTutorial);
    owed = Statics<Content>().Find<CrateType>(configuration->playerConfigs->Get(crateKey, ""));
}

void CrateManager::OnFirstFrame() { Gate{.quest = MaterialCrateRule::timerEnds}.Watch({this, &CrateManager::OnUpdateQuest}); }

// ---- when a crate is due

void CrateManager::OnFrame() {
    EndIfPassed();
    if (!processToDrop) return;
    contCrateSpawnTimer += Time::UnscaledDelta();
    if (contCrateSpawnTimer > configuration->CrateSpawnTimer && TheRun().IsPlaying()) MakeDue();
}

void CrateManager::MakeDue() {
    processToDrop = false;
    dropRequired = true;
}

void CrateManager::StartDropCrate() {
    if (processToDrop) return;
    contCrateSpawnTimer = 0;
    processToDrop = true;
}

void CrateManager::StartLevel() {
    crate->Hide();
    if (owed && owed == configuration->MaterialCrateTutorial) SpawnCrateMaterialTutorial();  // a quest waits for this crate
    PlanCrate();
    if (enableForcedMaterialDrop) materialRule.CountLevel();
}

void CrateManager::PlanCrate() {
    if (TheRun().Level() < configuration->StartLevelSpawnCrate || dropRequired || MaterialCrateRule::AreCratesOff()) return;
    if (owed && configuration->RedropNextLevelIfNotCollect) return MakeDue();
    if (!enableForcedMaterialDrop || !MaterialCrateRule::IsOn()) StartDropCrate();
    else if (materialRule.IsDue()) MakeDue();
}

void CrateManager::OnUpdateQuest() {
    if (MaterialCrateRule::EndsTimer()) processToDrop = false;
}

void CrateManager::SpawnCrateMaterialTutorial() {
    tutorialMaterialRequired = true;
    MakeDue();
}

// ---- the crate on the road

Ref<CrateType> CrateManager::ChooseCrate() {
    if (std::exchange(tutorialMaterialRequired, false)) return configuration->MaterialCrateTutorial;
    if (owed) return owed;
    return enableForcedMaterialDrop && materialRule.Take() ? Ref<CrateType>(configuration->ForceMaterialCrate) : configuration->GetRandomCrate();
}

void CrateManager::Owe(const Ref<CrateType>& type) {
    owed = type;
    configuration->playerConfigs->Set(crateKey, type ? type->name : "");
}

bool CrateManager::DropCrate(Vector3 position) {
    crateRand = ChooseCrate();
    Owe(crateRand);
    processToDrop = dropRequired = false;
    if (crateRand) crate->Show(*crateRand->Template, position);
    return bool(crateRand);
}

/// Ends a closed crate that the hero has left behind, since he will never open it and the level would wait for it.
void CrateManager::EndIfPassed() {
    Ref<SceneObject> hero = TheBattle().protagonist->GetValue();
    if (!crate->Spawned() || crate->Collected() || !hero) return;
    if (hero->GetPosition().z < crate->GetObject().GetPosition().z + farBehind) return;
    crate->Hide();
    EndCrate();
}

// ---- paying its content

bool CrateManager::OffersMore() const {
    return crateRand->FreeRV || CouponOrVideo{.request = RewardRequest::MultiplyCrate}.CanTake();
}

/// Decides, once, whether to offer the multiplier: if so, the popup opens even if the last video is no longer available by then.
void CrateManager::Collect(Vector3 position) {
    if (!MaterialCrateRule::IsTimerResting()) StartDropCrate();
    if (!OffersMore()) {
        payment = After(this, secondsToPopup, Clock::Real, [this, position] { CollectDirectly(position); });
        return;
    }
    TheEconomy().blockInputForCrate->Raise();
    offersMore = true;
    payment = After(this, secondsToPopup, Clock::Real, [this] {  // not seen over a side game, so it waits for its end
        LevelBreak::Ask(Occasion::Gift, WhereIsHe() == Place::SideGame ? Moment::Free : Moment::OverThis, {this, &CrateManager::OpenCratePopup});
    });
}

static int WhatIsIn(const CrateType& crate) { return Saturate<int>(Worth::Today(crate.Currency->Kind, crate.Amount)); }

/// Does nothing if the level has ended in the meantime, since PayNow() has then paid the crate.
void CrateManager::OpenCratePopup() {
    if (!std::exchange(offersMore, false)) return;
    const CrateType& type = *crateRand;
    TheEconomy().openCratePopup->Raise({.Value = WhatIsIn(type), .Multiplier = type.RVMultiplier, .ColorText = type.TextColor,
                                        .Currency = type.Currency, .Panel = type.Icon,
                                        .TimeToClose = configuration->TimeToClosePopupAndCollect, .FreeRV = type.FreeRV,
                                        .AutomaticClose = type.AutomaticClose, .Award = MakeAward()});
}

/// The crate's content as an award. Its first payment, when the popup closes at the latest, also ends that the crate is owed.
std::shared_ptr<OwedAward> CrateManager::MakeAward() const {
    return std::make_shared<OwedAward>(WhatIsIn(*crateRand), [wallet = Ref<KV_Currency>(crateRand->Currency)](const OwedAward::Step& step) {
        wallet->Earn(step.amount, false);
        const char* button = step.to > 1 ? "button_multiplier" : "button_collect";
        GameBoxHelper::SendInfoEarn(GameBoxHelper::GetCurrencyType(wallet), step.amount, "crate_drop", button, CouponOrVideo::GetReason(step.paidWith));
        if (step.from == 0) TheEconomy().onCollectCrate->Raise();
        return true;
    });
}

void CrateManager::CollectDirectly(Vector3 position) {
    auto* camera = Camera::GetMain();
    Vector3 seen = camera ? camera->ToScreen(position) : Vector3(0);
    MakeAward()->Multiply(1);
    crateRand->Currency->EarnInDrops(0, crateDrops, {seen.x, seen.y, 0});
    After(this, 0.5f, Clock::Real, [this] { EndCrate(); });
}

/// Pays a crate that was bursting open when the level ended.
void CrateManager::PayNow() {
    if (!std::exchange(offersMore, false) && !payment.IsRunning()) return;
    payment.Kill();
    CollectDirectly(crate->GetObject().GetPosition());
}

void CrateManager::EndCrate() { TheBattle().onEndCrate->Raise(); }
