/*
 * Shows one expedition at a time and lets the player fill its team, send it off, shorten the wait
 * and claim the spoils. Show() stores the expedition, listens to its events and opens the window;
 * from then on those events lead to Refresh(), which redraws rewards, buttons, team and time from
 * the expedition's state. Taps redraw nothing themselves: they change the expedition or raise an
 * event. Between refreshes OnFrame() keeps the clock going. Claiming closes the window, and the
 * end of the gather screen may open it again for the next expedition with spoils.
 */
#include "game/expeditions/team/UIExpedition.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/shared/Hear.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampTimeReduction.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/growth/UICampReward.h"
#include "game/core/library/Utility.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/ExpeditionClaim.h"
#include "game/expeditions/team/UIAddAllyButton.h"
#include "game/expeditions/team/UITeamWindow.h"
#include "game/facade/GameBoxHelper.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ads/rewards/UICouponOrVideo.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIExpedition);

static constexpr float secondsOnTheWay = 0.3f, sizeAtPin = 0.1f;

void UIExpedition::OnCreate() {
    UICampWindow::OnCreate();
    shown->SetActive(false);
}

void UIExpedition::OnFirstFrame() {
    UICampWindow::OnFirstFrame();
    TheExpeditions().openUIExpedition->Register(this, &UIExpedition::Show);
    beginButton->SetupOnClick([this] { OnClickBegin(); });
    collectButton->SetupOnClick([this] { ClaimReward(); });
    TheCamp().gatherScreenOpened->onChange.Register(this, &UIExpedition::GoOnUnpacking);
}

// Refused while the window is open, so that the Listen(true) here and the Listen(false) in
// OnClose() reach the same expedition.
void UIExpedition::Show(const Saved<Expedition>& which) {
    if (IsOpen()) return;
    expedition = which;
    Listen(true);
    Open();
    titleText->SetText(GameBoxHelper::GetName(expedition->Place));
    expeditionDangerText->SetText(fmt::format("{} {}", GameBoxHelper::GetEmoji(expedition->Rank), GameBoxHelper::GetName(expedition->Rank)));
    SetupTimeReduction();
    ConfigureRewards();
    // Comes after ConfigureRewards(), since it fills the reward slots made there and uses slot 0
    // without a check.
    Refresh();
}

/// Listens to all events of the expedition while it is shown, or stops that.
void UIExpedition::Listen(bool isOn) {
    for (auto* event : {&expedition->onStartExpedition, &expedition->onCompleteExpedition, &expedition->onReduceTime})
        Hear(*event, isOn, this, &UIExpedition::Refresh);
    for (auto* event : {&expedition->onUpdateLeader, &expedition->onUpdateAllies}) Hear(*event, isOn, this, &UIExpedition::Refresh);
}

/// The skip belongs to the expedition for which it was bought, since another may be shown when the video ends.
void UIExpedition::SetupTimeReduction() {
    removeMinutesButton->Setup([bought = expedition, minutes = expeditionTimeReduction->AmountReduction, sound = SFX_ReduceTime] {
        // Brings the expedition up to date first, since it may have ended while the video ran.
        // False means that no minutes were removed.
        bought->UpdateExpedition();
        if (bought->State() != ExpeditionState::InProgress || !bought->CanRemoveMinutes()) return false;
        KV_AudioHelper::Play(sound);
        bought->RemoveMinutes(minutes);
        return true;
    });
}

/// Makes room for the rewards. Refresh() fills it, since the allies' bonuses change with the team.
void UIExpedition::ConfigureRewards() {
    // One slot more than there are kinds of reward, because slot 0 is for camp experience: 2 kinds
    // give slots 0 to 2, and Refresh() fills the kinds in from slot 1.
    std::size_t count = ExpeditionClaim::Count(*expedition).CountKinds() + 1;
    UICampReward::Prepare(warmedRewards, count, *templateReward, *contentRewards);
    for (std::size_t i = 0; i < count; ++i) warmedRewards[i]->Show(secondsOnTheWay);
    // Slot 0 is hidden rather than left out, so that the other rewards still begin at slot 1.
    warmedRewards[0]->GetObject().SetActive(!TheCamp().campLevel->IsMaxed());  // experience, which is then of no use
}

// ---- showing the expedition

void UIExpedition::Refresh() {
    GatherScreenData brings = ExpeditionClaim::Count(*expedition);
    warmedRewards[0]->SetupCampExp(brings.Exp);
    UICampReward::Fill(warmedRewards, 1, brings);
    ExpeditionState state = expedition->State();
    reamainingPanel->SetActive(state == ExpeditionState::InProgress);
    completed->SetActive(state == ExpeditionState::Completed);
    beginButton->SetActive(state == ExpeditionState::Available);
    // An incomplete team makes the button grey; OnClickBegin() answers a tap on it by saying what
    // is missing.
    beginButton->SetButtonColor(expedition->CanStartExpedition() ? KV_SkeletalButton::ButtonColor::Green : KV_SkeletalButton::ButtonColor::Grey);
    collectButton->SetActive(expedition->HasSpoils());
    collectedButton->SetActive(expedition->Collected);
    removeMinutesButton->GetObject().SetActive(state == ExpeditionState::InProgress);
    removeMinutesButton->SetUseful(expedition->CanRemoveMinutes());
    removeText->SetText(removeLocalized.Get(expeditionTimeReduction->AmountReduction, Expedition::mostSkips - expedition->RVUseds, Expedition::mostSkips));
    expeditionDurationText->SetText(GameBoxHelper::SimpleTimeText(expedition->Duration()));
    ShowTeam();
    ShowTime();
}

void UIExpedition::ShowTeam() {
    auto& places = expedition->IndexAllies;
    buttonAddLeader->Setup(expedition->HeroData(), [this] { OpenSelectLeader(); });
    buttonAddLeader->SetNext(false);
    while (warmedAddAllies.size() < places.size()) warmedAddAllies.push_back(templateAlly->Instantiate(contentAllies.Get()).Get<UIAddAllyButton>());
    // Buttons are reused and never removed. After an expedition with 3 places, one with 2 leaves
    // the third button hidden, as the loop below shows just the first two again.
    for (auto& button : warmedAddAllies) button->Hide();
    if (alliesButton) alliesButton->ResetReferences();
    for (int i = 0; i < int(places.size()); ++i) {
        auto& button = *warmedAddAllies[i];
        button.Setup(WorkersManager::Instance()->GetWorker(places[i]), i == 0 ? expedition->SpecificAllyRequired() : nullptr, [this, i] { OpenSelectAlly(i); });
        button.SetNext(false);
        button.Show();
        if (alliesButton) alliesButton->SetObject(&button.GetObject());
    }
    if (auto* next = GetNextPlace()) next->SetNext(true);
    alliesBonusesText->SetText(GetAdvice());
}

UIAddAllyButton* UIExpedition::GetNextPlace() const {
    if (!expedition->HasLeader()) return buttonAddLeader.Get();
    auto& places = expedition->IndexAllies;
    auto missing = std::ranges::find(places, -1);
    // Place and button share an index: with a leader and the allies {4, -1, -1}, the search stops
    // at 1 and gives the second button. ShowTeam() must have made the buttons before.
    return missing == places.end() ? nullptr : warmedAddAllies[missing - places.begin()].Get();
}

/// What is still missing in the team, beginning with a required ally who isn't available; or else the allies' bonuses.
std::string UIExpedition::GetAdvice() const {
    // Index 0 is the reserved place. If the required ally is unlocked and idle, neither return
    // below applies, and the advice goes on with the leader and the other places.
    if (auto guide = expedition->SpecificAllyRequired(); guide && expedition->IndexAllies[0] < 0) {
        auto& workers = *WorkersManager::Instance();
        auto worker = workers.GetSpecifWorker(TheAllies().roster->GetIndexAlly(guide));
        if (!workers.IsUnlockedWorker(worker)) return LOC_GuideNotOwned.Get(guide->Name);
        if (worker->InUse()) return fmt::format("{} · {}", guide->Name, worker->GetOccupation());
    }
    if (!expedition->HasLeader())
        return WorkersManager::Instance()->GetFreeProtagonists().empty() ? UITeamWindow::GetNoLeaderText() : assingLeaderLocalized.Get();
    if (Contains(expedition->IndexAllies, -1)) return assingAlliesLocalized.Get();
    return UITeamWindow::GetBonusesText(*expedition, expedition->GetWorkers());
}

void UIExpedition::ShowTime() {
    // Also restarts the wait after a refresh, so that OnFrame() doesn't repeat the same update at
    // once.
    contTime.Restart();
    expeditionRemainingText->SetText(Utility::ShortTime(std::max(0., expedition->RemainingTime().TotalSeconds())));
    progressBar->SetFill(expedition->Progress());
}

/// Ends the expedition on time, not when the manager next checks, so that the player can't pay to skip a wait that is over.
void UIExpedition::OnFrame() {
    if (!IsOpen() || expedition->State() != ExpeditionState::InProgress) return;
    expedition->UpdateExpedition();
    // The end is checked on each frame, but text and bar are renewed at most four times a second.
    if (contTime.IsDue()) ShowTime();
}

// ---- taps

void UIExpedition::OpenSelectLeader() {
    if (IsOpen() && expedition->State() == ExpeditionState::Available) TheExpeditions().openUIExpeditionLeader->Raise(expedition);
}

void UIExpedition::OpenSelectAlly(int place) {
    if (!IsOpen() || expedition->State() != ExpeditionState::Available) return;
    // Set before the event is raised, so that whoever hears it can already read which place was
    // tapped.
    SetIfSet(currentAllyIndex, place);
    (place == 0 && expedition->NeedSpecificAlly() ? TheExpeditions().openUIExpeditionRequiredAlly : TheExpeditions().openUIExpeditionAllies)->Raise(expedition);
}

void UIExpedition::OnClickBegin() {
    if (!IsOpen() || expedition->InExpedition) return;
    if (!expedition->CanStartExpedition()) return UIWarnings::ShowWarn((expedition->HasLeader() ? assingAlliesLocalized : assingLeaderLocalized).Get());
    expedition->StartExpedition();
    RaiseIfSet(onBeginExpedition);
    KV_AudioHelper::Play(SFX_BeginExpedition);
}

void UIExpedition::ClaimReward() {
    if (!IsOpen() || !expedition->HasSpoils()) return;
    Close();
    TheCamp().gatherScreenOpened->SetValue(true);
    // Lets GoOnUnpacking() tell the end of this unpacking from the closing of a gather screen that
    // was opened for something else.
    isUnpacking = true;
    openSpoils->Raise(ExpeditionClaim::Pay(*expedition));
}

/// After the reward of one expedition has been shown, opens the next one that is back.
void UIExpedition::GoOnUnpacking() {
    // The order of these tests matters. While the gather screen is open, the first one returns and
    // leaves the flag alone. Once it closes, exchange() reads and clears the flag, so one claim
    // opens at most one further window. If the map isn't open at that moment, the chain ends.
    if (TheCamp().gatherScreenOpened->GetValue() || !std::exchange(isUnpacking, false) || !TheExpeditions().mapTab->IsOpen()) return;
    auto& all = ExpeditionManager::Instance()->ActiveExpeditions();
    auto next = std::ranges::find_if(all, [](auto& one) { return one && one->HasSpoils(); });
    if (next == all.end()) return;
    TheExpeditions().expeditionTargetPosition->SetValue(Vector3(0));  // no pin was tapped: the window opens in the middle
    // The callback holds the expedition itself and not the iterator, which may no longer be valid
    // when it is called.
    LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, [this, back = *next] { Show(back); }});
}

// ---- the movement out of the pin, and back into it

Vector2 UIExpedition::GetWayToPin() const {
    // Gives the anchored position at which the panel lies over the pin. Adding the present
    // anchored position makes the result the same even halfway through a movement: with the pin at
    // 300, the panel at 100, 2 pixels per unit and an anchored position of 10, it is 200 / 2 + 10
    // = 110. At anchored position 0 the panel is at 80, and 220 / 2 + 0 is 110 again.
    Vector3 pin = TheExpeditions().expeditionTargetPosition ? TheExpeditions().expeditionTargetPosition->GetValue() : Vector3(0);
    if (pin == Vector3(0)) return {0, 0};
    return (Vector2(pin) - Vector2(panel->GetObject().GetPosition())) / panel->GetPixelsPerUnit() + panel->GetAnchoredPosition();
}

void UIExpedition::StopPanel() {
    movePanelAnimation.Kill();
    scalePanelAnimation.Kill();
}

void UIExpedition::OnOpen() {
    // A shrinking still under way would work against the growth and hide the window at its end.
    StopPanel();
    shown->SetActive(true);
    veil->SetVisible(true);
    panel->SetAnchoredPosition({0, 0});
    panel->SetAnchoredPosition(GetWayToPin());
    panel->GetObject().SetLocalScale(Vector3(sizeAtPin));
    movePanelAnimation = ElementTween::Slide(*panel, {0, 0}, secondsOnTheWay, Clock::Real);
    scalePanelAnimation = Tween::Scale(panel->GetObject(), 1, secondsOnTheWay, Clock::Real);
}

void UIExpedition::OnClose() {
    // Before the first Show() there is no expedition to stop listening to.
    if (!expedition) return;
    Listen(false);
    StopPanel();
    veil->SetVisible(false);
    movePanelAnimation = ElementTween::Slide(*panel, GetWayToPin(), secondsOnTheWay, Clock::Real);
    // The content stays active until the panel has shrunk, or the movement couldn't be seen. The
    // expedition is kept as well, so Shown() still gives it after closing.
    scalePanelAnimation = Tween::Scale(panel->GetObject(), 0, secondsOnTheWay, Clock::Real).OnComplete(this, [this] { shown->SetActive(false); });
}
