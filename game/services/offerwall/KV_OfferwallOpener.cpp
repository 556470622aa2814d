#include "game/services/offerwall/KV_OfferwallOpener.h"
#include "engine/audio/AudioMixer.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/offers/Offerwall.h"
#include "engine/text/Texts.h"
#include "game/analytics/KV_Analytics.h"
#include "game/facade/GameBoxHelper.h"
#include "game/services/ServicesBoard.h"
#include "game/services/offerwall/KV_OW_InstanceManager.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(KV_OW_GamePauseManager);
REGISTER(KV_OfferwallOpener);

static constexpr auto openedOnceKey = "OW_OpenedOnce";

// ---- the pause

void KV_OW_GamePauseManager::OnEnable() {
    offerwallClosed->Register(this, &KV_OW_GamePauseManager::OW_ResumeGameOnClose);
}
void KV_OW_GamePauseManager::OnDisable() {
    offerwallClosed->Unregister(this, &KV_OW_GamePauseManager::OW_ResumeGameOnClose);
    OW_ResumeGameOnClose();
}

void KV_OW_GamePauseManager::SetVolume(float to) {
    for (auto* sounds : {"SFX", "Background"})
        if (gameMixer) GameBoxHelper::SetVolume(*gameMixer, sounds, to);
}

void KV_OW_GamePauseManager::OW_PauseGameOnOpen() {
    if (std::exchange(ownsPause, true)) return;
    SetVolume(0);
    PauseManager::PauseGame(GetObject(), true);
}
void KV_OW_GamePauseManager::OW_ResumeGameOnClose() {
    if (!std::exchange(ownsPause, false)) return;
    SetVolume(1);
    PauseManager::PauseGame(GetObject(), false);
}

// ---- the wall

void KV_OfferwallOpener::OnCreate() { TheServices().openOfferwall->Register(this, &KV_OfferwallOpener::OpenClassicWall); }
void KV_OfferwallOpener::OnFirstFrame() { TheServices().offersOpenedOnce->SetValue(Preferences::Hidden().GetBool(openedOnceKey)); }

static void SayThereAreNone() { UIWarnings::ShowWarn("ads.NoOffers"_text.Get()); }

void KV_OfferwallOpener::OpenClassicWall() {
    if (Statics<Offerwall>().IsShown()) return;  // a second tap
    auto wall = Statics<KV_OW_InstanceManager>().OW_CLASSIC_Instance;
    bool isShown = wall && wall->Show([this] { OnOfferwallOpened(); }, [pause = Ref(pauseManager.Get())] {
        if (pause) pause->OW_ResumeGameOnClose();
        SayThereAreNone();
    });
    if (isShown) return;
    pauseManager->OW_ResumeGameOnClose();  // it may have failed halfway
    SayThereAreNone();
}

void KV_OfferwallOpener::OnOfferwallOpened() {
    TheServices().resetIngotsFromVideos->Raise();
    TheServices().offersTimerStart->Raise();
    pauseManager->OW_PauseGameOnOpen();
    if (!TheServices().offersOpenedOnce->GetValue()) {
        TheServices().offersOpenedOnce->SetValue(true);
        Preferences::Hidden().SetBool(openedOnceKey, true);
    }
    KV_ServiceSuiteAnalytics::OW_Open();
}
