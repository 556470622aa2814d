#include "game/ui/settings/UICopyUserID.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Accounts.h"
#include "engine/services/Sharing.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/core/state/Account.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UICopyUserID);

bool UICopyUserID::IsLogged() { return IsLoggedIn(); }

std::string UICopyUserID::GetId() const {
    std::string account = IsLogged() ? Statics<PlayerAuthentication>().GetPlayerId() : "";
    return account.empty() ? TheRun().playerId->GetValue() : account;  // the account may still be out of reach
}

/// Its beginning is enough to tell two players apart.
void UICopyUserID::Show() { if (shownId) shownId->SetText(GetId().substr(0, 8)); }
void UICopyUserID::OnFrame() { if (refresh.IsDue()) Show(); }

void UICopyUserID::CopyUserID() {
    CopyToClipboard(GetId());
    UIWarnings::ShowWarn(warnCopied.Get());
}
