#include "game/ui/tabs/Tab.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/ui/tabs/TabData.h"

REGISTER(Tab);

void Tab::OnCreate() {
    TheRun().gameState->onChange.Register(this, [this](KV_GameState state) { if (isOpen && state == KV_GameState::GameOver) tabData->RequestClose(); });
    tabData->OnOpen.Register(this, &Tab::Open);
    tabData->OnClose.Register(this, &Tab::Close);
    TabAwake();
}

/// Opens at once if the tab is open already: often the scene was only loaded because of that.
void Tab::OnFirstFrame() {
    OnTabStart();
    hasStarted = true;
    if (tabData->IsOpen()) Open();
}

void Tab::Open() {
    if (isOpen || !hasStarted || TheRun().HasLevelEnded()) return;
    SetIfSet(windowOpened, true);
    isOpen = true;
    OnOpen();
    if (hideAnimation) hideAnimation->Stop();
    if (showAnimation) showAnimation->Play();
    arriving = StartRoutine(Arrive());
}

/// Tells the TabData that the screen has arrived. Elements have their places from the next frame on.
Routine Tab::Arrive() {
    co_await NextFrame{};
    if (showAnimation) co_await Until([this] { return !showAnimation->IsPlaying(); });
    tabData->Arrive();
}

void Tab::Close() {
    if (!isOpen) return;
    SetIfSet(windowOpened, false);
    isOpen = false;
    StopRoutine(arriving);
    OnClose();
    if (showAnimation) showAnimation->Stop();
    if (hideAnimation) hideAnimation->Play();
}
