/*
 * Ties the window to its tab's closing event on the first frame; without a tab it stays untied.
 */
#include "game/camp/screens/UICampWindow.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UICampWindow);

void UICampWindow::OnFirstFrame() {
    if (campTab) campTab->OnClose.Register(this, [this] { if (IsOpen()) Close(); });
}
