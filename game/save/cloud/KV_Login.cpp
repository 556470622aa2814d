#include "game/save/cloud/KV_Login.h"
#include "engine/data/Registry.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/services/Analytics.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "game/core/state/Account.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/save/cloud/SaveOthers.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(KV_Login);

static constexpr double saveSeconds = 30;
static const std::string replacedKeys[] = {"progress_before_restore", "progress_before_restore2", "progress_before_restore3"};  // the latest first

void KV_Login::OnFirstFrame() {
    loginAndroidButton->SetupOnClick([this] { Login(); });
    saveDataButton->SetupOnClick([this] { SyncData(); });
    saveDataButton->Get<Button>()->onClickDisabled.Register(this, [this] { UIWarnings::ShowWarn(onLoginSuccessful.Get()); });
    deleteAccountButton->SetupOnClick([this] { OpenConfirmDeleteAccount(); });
    replacedButton->SetupOnClick([this] { OfferReplaced(); });
    UpdateButtons();
}

void KV_Login::UpdateButtons() {
    bool isLogged = IsLoggedIn();
    loginAndroidButton->SetActive(!isLogged);
    saveDataButton->SetActive(isLogged);
    deleteAccountButton->SetActive(isLogged);
    replacedButton->SetActive(Preferences::Hidden().Has(replacedKeys[0]));
}

/// Disables the button to save after it was used, until the panel is opened again.
void KV_Login::SetDataSaved(bool isSaved) {
    using enum KV_SkeletalButton::ButtonColor;
    saveDataButton->SetButtonColor(isSaved ? Grey : Blue);
    saveDataButton->SetInteractable(!isSaved);
}

void KV_Login::TellFailure() {
    TheInterface().hideLoading->Raise();
    UIWarnings::ShowWarn(onErrorLogin.Get());
}

/// False, with a warning, if this run can't save its progress: then it must neither write to the cloud nor take over the copy.
bool KV_Login::CanKeep() {
    bool canKeep = Statics<PreferenceFile>().IsKeeping();
    if (!canKeep) UIWarnings::ShowWarn(onNothingKept.Get(), 4);
    return canKeep;
}

// ---- login

Task<bool> KV_Login::LogIn() {
    auto isIn = std::make_shared<bool>(false);
    co_await auth.Login([isIn] { *isIn = true; }, {});
    UpdateButtons();
    co_return *isIn;
}

Task<> KV_Login::Login() {
    if (!CanKeep()) co_return;
    TheInterface().showLoading->Raise();
    if (co_await LogIn()) co_await LoadSaves();
    else TellFailure();
}

Task<bool> KV_Login::LoadCopy() {
    double deadline = Time::SinceStart() + saveSeconds;
    Task<> load = cloudSave->LoadData();
    while (!load.IsDone() && Time::SinceStart() < deadline) co_await NextFrame{};
    if (!cloudSave->Loaded()) Log::Error("[KV_Login] Timed out loading cloud save data.");
    co_return cloudSave->Loaded();
}

Task<> KV_Login::LoadSaves() {
    if (!co_await LoadCopy()) TellFailure();
    else if (cloudSave->Datas().IsEmpty() || looseValues->HasGoneOn()) co_await Upload();
    else if (looseValues->Here().HasMoreThan(looseValues->InCloud())) AskWhichToKeep();
    else TakeCopy();
}

static void KeepReplaced(std::string progress) {
    for (auto& key : replacedKeys) {
        std::string older = Preferences::Hidden().GetText(key);
        Preferences::Hidden().SetText(key, std::exchange(progress, std::move(older)));
        if (progress.empty()) return;
    }
}

/// Lets the player choose between the progress here and in the cloud. The one that he gives up is kept, as he may tap the wrong
/// button.
void KV_Login::AskWhichToKeep() {
    cloudSave->isUndecided = true;
    TheInterface().hideLoading->Raise();
    Ask([this, copy = cloudSave->Datas().Write()] {
        cloudSave->isUndecided = false;  // he isn't asked again during the upload
        KeepReplaced(copy);
        UpdateButtons();
        Upload();
    });
}

/// Offers to restore progress that was replaced: the latest first, and an older one with each tap.
void KV_Login::OfferReplaced() {
    if (!CanKeep()) return;
    if (offered == std::size(replacedKeys) || !Preferences::Hidden().Has(replacedKeys[offered])) offered = 0;
    cloudSave->Show(Preferences::Hidden().GetText(replacedKeys[offered++]));
    Ask({});
}

/// Shows the question. The progress that got further is on the green button.
void KV_Login::Ask(std::function<void()> keepHere) {
    ProgressMark here = looseValues->Here(), there = looseValues->InCloud();
    PopupConfirmData question;
    question.Title = whichToKeep.Get();
    question.PositiveButton = fromCloud.Get(there.level);
    question.PositiveAction = [this, copy = cloudSave->Datas().Write()] { cloudSave->Show(copy); TakeCopy(); };  // it may be loaded again meanwhile
    question.NegativeButton = fromHere.Get(here.level);
    question.NegativeAction = std::move(keepHere);
    question.CanWait = true;
    question.Description = fmt::format("<b>{}</b><br>{}<br><br><b>{}</b><br>{}<br><br>{}", question.NegativeButton, looseValues->Tell(here),
                                       question.PositiveButton, looseValues->Tell(there), aboutBoth.Get());
    if (here.IsFurtherThan(there)) {
        std::swap(question.PositiveButton, question.NegativeButton);
        std::swap(question.PositiveAction, question.NegativeAction);
    }
    LevelBreak::Ask(Occasion::Question, Moment::OverThis, {this, [question] { TheInterface().openConfirm->Raise(question); }});
}

Task<> KV_Login::Upload() {
    TheInterface().showLoading->Raise();
    double deadline = Time::SinceStart() + saveSeconds;
    Task<> save = cloudSave->SaveData();
    Statics<DesignEvents>().Design("cloud_save:save");
    while (!save.IsDone() && Time::SinceStart() < deadline) co_await NextFrame{};
    if (!save.IsDone()) Log::Error("[KV_Login] Timed out saving initial cloud save data.");
    if (!save.IsDone() || save.HasFailed()) co_return TellFailure();
    SetDataSaved(true);
    TheInterface().hideLoading->Raise();
    UIWarnings::ShowWarn(onLoginSuccessful.Get());
}

/// Takes over the progress from the cloud. First saves everything else, so that a full disk can't lead to a half replaced
/// progress.
void KV_Login::TakeCopy() {
    if (!Statics<PreferenceFile>().CommitAndSync()) return TellFailure();
    Restore();
    TheInterface().hideLoading->Raise();
    if (Statics<PreferenceFile>().CommitForGood()) return AskForRestart();
    TellFailure();
    After(this, 3, Clock::Real, [] { Application::Get().Restart(); });  // the disk still has all of the old progress
}

/// Reads the groups of the copy. One that can't be read is left out, and stays as it is on this device.
static std::vector<std::pair<Ref<KV_SaveGroup>, SavedValues>> ReadGroups(const KV_AgroupSave& copy) {
    std::vector<std::pair<Ref<KV_SaveGroup>, SavedValues>> groups;
    for (auto& group : copy.AllGroups()) {
        try {
            groups.emplace_back(group, SavedValues(copy.Get(group->GroupName)));
        } catch (const JsonError& error) { Log::Warning("[KV_Login] The copy of group '{}' can't be read: {}", group->GroupName, error.what()); }
    }
    return groups;
}

/// Replaces this device's values by those of the copy, and keeps the old progress for OfferReplaced. After this, TakeCopy makes
/// sure that nothing of the running game is saved any more, since that would still be the old progress.
void KV_Login::Restore() {
    looseValues->SaveData();
    looseValues->RememberTaken();
    KeepReplaced(cloudSave->GetSaveData().Write());
    for (const char* migration : {"DATA_NewGachaRecruitments_MIGRATED", "DATA_NewAlliesSystem_MIGRATED", "DATA_RewardsVideo_UPDATED"})
        Preferences::Hidden().SetBool(migration, false);  // the copy may be from an older version of the game
    bool hasOldRosters = cloudSave->HasKey("AlliesMelee") || cloudSave->HasKey("AlliesRanged");
    if (hasOldRosters && !cloudSave->HasKey("Allies")) Preferences::Hidden().SetBool("DATA_Allies_MIGRATED", false);
    for (auto& [group, values] : ReadGroups(*cloudSave)) {
        if (values.IsEmpty()) continue;
        group->Data().Take(values);
        group->SaveData();
    }
    if (!cloudSave->HasKey(looseValues->othersSave->GroupName))
        Log::Warning("[KV_Login] Cloud save data does not contain group '{}'.", looseValues->othersSave->GroupName);
    else looseValues->RestoreData();
}

/// Asks the player to restart. Without an answer the game restarts by itself after 30 seconds, since it saves nothing any more.
void KV_Login::AskForRestart() {
    After(this, 30, Clock::Real, [] { Application::Get().Restart(); });
    PopupConfirmData question;
    question.Title = descriptionRestartGame.Get();
    question.Description = onLoginSuccessful.Get();
    question.PositiveButton = confirmButton.Get();
    question.PositiveAction = [] { Application::Get().Restart(); };
    question.DisableNegativeButton = true;
    LevelBreak::Ask(Occasion::Question, Moment::OverThis, {this, [question] { TheInterface().openConfirm->Raise(question); }});
}

// ---- what a player who is logged in can do

Task<> KV_Login::SyncData() {
    if (!CanKeep()) co_return;
    TheInterface().showLoading->Raise();
    bool isThere = co_await LogIn() && co_await LoadCopy();  // logs in again, as the start may have had no connection
    if (!isThere) TellFailure();
    else if (looseValues->IsLeftBehind()) AskWhichToKeep();
    else co_await Upload();
}

void KV_Login::Logout() {
    auth.Logout([this] { UpdateButtons(); }, [this] { TellFailure(); });
}

void KV_Login::OpenConfirmDeleteAccount() {
    if (CanKeep()) popupConfirmAccountDelete->Show([this] { DeleteAccount(); });
}

Task<> KV_Login::DeleteAccount() {
    TheInterface().showLoading->Raise();
    auto isDone = std::make_shared<bool>(false);
    co_await auth.DeleteAccount([isDone] { *isDone = true; }, {});
    if (!*isDone) co_return TellFailure();
    TheInterface().hideLoading->Raise();
    popupConfirmAccountDelete->Close();
    Statics<DesignEvents>().Design("cloud_save:account:deleted");
    UpdateButtons();
}
