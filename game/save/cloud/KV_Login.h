// The player's cloud account in the settings: log in, save now, delete the account. A login takes over the progress in the cloud,
// after which the game restarts; if there is none, it uploads that of this device. If either way would lose something, the player
// sees how far both have got, and chooses. He can restore later what he has replaced.
#pragma once
#include "game/save/cloud/IKV_AuthService.h"
#include "game/ui/popups/UIPopupConfirm.h"

class KV_AgroupSave;
class SaveOthers;

class KV_Login : public Component {
public:
    Usual<KV_AgroupSave> cloudSave;
    Usual<SaveOthers> looseValues;
    Needed<KV_SkeletalButton> loginAndroidButton, saveDataButton, deleteAccountButton, replacedButton;
    LocalizedString onErrorLogin, onLoginSuccessful, descriptionRestartGame, confirmButton;
    LocalizedString whichToKeep, aboutBoth;
    TextWith<1> fromHere, fromCloud;  // {0} is the level
    LocalizedString onNothingKept;
    Needed<UIPopupConfirmAccountDelete> popupConfirmAccountDelete;

    Task<> Login();
    Task<> SyncData();
    void SaveData() { SyncData(); }
    void Logout();
    void OpenConfirmDeleteAccount();
    Task<> DeleteAccount();
    void AskWhichToKeep();  // only after the copy in the cloud was loaded
    void OfferReplaced();

    FIELDS(KV_Login, Component, cloudSave, looseValues, loginAndroidButton, saveDataButton, deleteAccountButton, replacedButton,
           onErrorLogin, onLoginSuccessful, descriptionRestartGame, confirmButton, whichToKeep, aboutBoth, fromHere, fromCloud,
           onNothingKept, popupConfirmAccountDelete)
    OPERATIONS(KV_Login, Login, SyncData, SaveData, Logout, OpenConfirmDeleteAccount)

protected:
    void OnFirstFrame() override;
    void OnEnable() override { SetDataSaved(false); }

private:
    void UpdateButtons();
    void SetDataSaved(bool isSaved);
    void TellFailure();
    bool CanKeep();
    Task<bool> LogIn();
    Task<bool> LoadCopy();
    Task<> LoadSaves();
    Task<> Upload();
    void TakeCopy();
    void Restore();
    void Ask(std::function<void()> keepHere);
    void AskForRestart();

    KV_GameServicesAuthService auth;
    std::size_t offered = 0;  // index of the replaced progress that OfferReplaced shows next
};
