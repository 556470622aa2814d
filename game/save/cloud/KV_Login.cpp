#include "game/save/cloud/KV_Login.h"
#include "engine/data/Registry.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/services/Analytics.h"
#include "engine/system/Application.h"
#include "engine/time/TimeLimit.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/save/cloud/SaveOthers.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(KV_Login);

static constexpr double saveSeconds = 30;

void KV_Login::OnFirstFrame() {
    loginAndroidButton->SetupOnClick([this] { Login(); });
    saveDataButton->SetupOnClick([this] { SyncData(); });
    deleteAccountButton->SetupOnClick([this] { OpenConfirmDeleteAccount(); });
    UpdateButtons();
}

void KV_Login::UpdateButtons() {
    bool isLogged = Preferences::Hidden().GetBool("IsLogged");
    loginAndroidButton->SetActive(!isLogged);
    saveDataButton->SetActive(isLogged);
    deleteAccountButton->SetActive(isLogged);
}

/// What has just been saved need not be saved again, until the panel is opened anew.
void KV_Login::SetDataSaved(bool isSaved) {
    using enum KV_SkeletalButton::ButtonColor;
    saveDataButton->SetButtonColor(isSaved ? Grey : Blue);
    saveDataButton->SetInteractable(!isSaved);
}

void KV_Login::TellFailure() {
    hideLoading->Raise();
    UIWarnings::ShowWarn(onErrorLogin.Get());
}

// ---- login

Task<> KV_Login::Login() {
    showLoading->Raise();
    auto isIn = std::make_shared<bool>(false);
    co_await auth.Login([isIn] { *isIn = true; }, {});
    UpdateButtons();
    if (*isIn) co_await LoadSaves();
    else TellFailure();
}

Task<> KV_Login::LoadSaves() {
    double deadline = Time::SinceStart() + saveSeconds;
    agroupSave->LoadData();
    while (!agroupSave->Loaded() && Time::SinceStart() < deadline) co_await NextFrame{};
    if (!agroupSave->Loaded()) {
        Log::Error("[KV_Login] Timed out loading cloud save data.");
        TellFailure();
    } else if (agroupSave->Datas().IsEmpty()) {
        co_await Upload();
    } else {
        Restore();
        AskForRestart();
        hideLoading->Raise();
    }
}

Task<> KV_Login::Upload() {
    Statics<DesignEvents>().Design("cloud_save:save");
    try {
        co_await WithTimeLimit(agroupSave->SaveData(), saveSeconds, "Saving");
        SetDataSaved(true);
        hideLoading->Raise();
        UIWarnings::ShowWarn(onLoginSuccessful.Get());
    } catch (const std::exception&) {
        Log::Error("[KV_Login] Timed out saving initial cloud save data.");
        TellFailure();
    }
}

/// The cloud's values take the place of those of the same name. What they replace is kept, and from here on nothing of
/// this run reaches the disk any more: it would be the old progress.
void KV_Login::Restore() {
    saveOthers->SaveData();
    Preferences::Hidden().SetText("progress_before_restore", agroupSave->GetSaveData().Write());
    for (const char* migration : {"DATA_NewGachaRecruitments_MIGRATED", "DATA_NewAlliesSystem_MIGRATED"})
        Preferences::Hidden().SetBool(migration, false);  // the cloud's copy may be of an older version
    for (auto& group : agroupSave->AllGroups()) {
        if (!agroupSave->Datas().Has(group->GroupName)) continue;
        SavedValues values(agroupSave->Datas().GetJson(group->GroupName));
        group->Data().Take(values);
        group->SaveData();
    }
    if (!agroupSave->Datas().Has(saveOthers->saveOthers->GroupName))
        Log::Warning("[KV_Login] Cloud save data does not contain group '{}'.", saveOthers->saveOthers->GroupName);
    else saveOthers->RestoreData();
    Statics<PreferenceFile>().CommitForGood();
}

void KV_Login::AskForRestart() {
    PopupConfirmData question;
    question.Title = descriptionRestartGame.Get();
    question.Description = onLoginSuccessful.Get();
    question.PositiveButton = confirmButton.Get();
    question.PositiveAction = [] { Application::Get().Quit(); };
    question.DisableNegativeButton = true;
    openPopupConfirm->Raise(question);
}

// ---- what a player who is logged in can do

Task<> KV_Login::SyncData() {
    showLoading->Raise();
    try {
        co_await agroupSave->SaveData();
        SetDataSaved(true);
        Statics<DesignEvents>().Design("cloud_save:save");
        hideLoading->Raise();
    } catch (const std::exception&) {  // it has said why itself
        TellFailure();
    }
}

void KV_Login::Logout() {
    auth.Logout([this] { UpdateButtons(); }, [this] { TellFailure(); });
}

void KV_Login::OpenConfirmDeleteAccount() {
    popupConfirmAccountDelete->Show([this] { DeleteAccount(); });
}

Task<> KV_Login::DeleteAccount() {
    showLoading->Raise();
    auto isDone = std::make_shared<bool>(false);
    co_await auth.DeleteAccount([isDone] { *isDone = true; }, {});
    hideLoading->Raise();
    if (!*isDone) co_return;
    popupConfirmAccountDelete->Close();
    Statics<DesignEvents>().Design("cloud_save:account:deleted");
    UpdateButtons();
}
