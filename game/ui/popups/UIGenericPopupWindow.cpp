#include "game/ui/popups/UIGenericPopupWindow.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIGenericPopupWindow);
REGISTER(UIInfo);

void UIInfo::OnStart() {
    if (tab) tab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
}
