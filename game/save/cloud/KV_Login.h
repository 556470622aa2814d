// The player's account in the settings: log in, save now, delete the account. A login takes the cloud's progress, if there
// is any, and then the game has to start again; else the progress of this device becomes the cloud's first.
#pragma once
#include "game/save/cloud/IKV_AuthService.h"
#include "game/ui/popups/UIPopupConfirm.h"

class KV_AgroupSave;
class SaveOthers;

class KV_Login : public Component {
public:
    Needed<KV_AgroupSave> agroupSave;
    Needed<SaveOthers> saveOthers;
    Needed<KV_SkeletalButton> loginAndroidButton, saveDataButton, deleteAccountButton;
    LocalizedString onErrorLogin, onLoginSuccessful, descriptionRestartGame, confirmButton;
    Needed<SharedVoidEvent> showLoading, hideLoading;
    Needed<PopupConfirmDataEvent> openPopupConfirm;
    Needed<UIPopupConfirmAccountDelete> popupConfirmAccountDelete;

    Task<> Login();
    Task<> SyncData();
    void Logout();
    void OpenConfirmDeleteAccount();
    Task<> DeleteAccount();

    FIELDS(KV_Login, Component, agroupSave, saveOthers, loginAndroidButton, saveDataButton, deleteAccountButton, onErrorLogin,
           onLoginSuccessful, descriptionRestartGame, confirmButton, showLoading, hideLoading, openPopupConfirm,
           popupConfirmAccountDelete)
    OPERATIONS(KV_Login, Login, SyncData, Logout, OpenConfirmDeleteAccount)

protected:
    void OnFirstFrame() override;
    void OnEnable() override { SetDataSaved(false); }

private:
    void UpdateButtons();
    void SetDataSaved(bool isSaved);
    void TellFailure();
    Task<> LoadSaves();
    Task<> Upload();
    void Restore();
    void AskForRestart();

    KV_GameServicesAuthService auth;
};
