// How the scripted player leaves a section: by its own button.
#include "engine/object/World.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/tabs/TabData.h"

static bool LeaveSection(Hand& hand) {
    for (auto* tab : TheWorld().FindAll<TabButton>())
        if (tab->tabData->IsOpen()) return hand.Tap(tab->GetObject());
    return false;
}
static const PlayerMove leaveSection("leaves the section", 0, LeaveSection, PlayerMove::Turn::Last);
