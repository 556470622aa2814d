#include "game/camp/screens/UICampWindow.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(UICampWindow);

void UICampWindow::OnFirstFrame() {
    if (campTab) campTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
}

void UICampWindow::OnOpen() { PauseManager::PauseGame(GetObject(), true); }
void UICampWindow::OnClose() { PauseManager::PauseGame(GetObject(), false); }
