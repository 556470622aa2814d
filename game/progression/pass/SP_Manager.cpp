/*
 * Ties the season pass to the running scene. The first frame registers the handlers for analytics
 * and sound and then starts the pass; after that a timer saves mission progress and lets days and
 * seasons end. Level, points and missions belong to SurvivorPassManager, and the handlers here
 * only read them.
 */
#include "game/progression/pass/SP_Manager.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SurvivorPassManager.h"

REGISTER(SP_Manager);

void SP_Manager::OnFirstFrame() {
    auto& pass = *survivorPassManager;
    pass.OnLevelUpgrade.Register(this, &SP_Manager::TellLevel);
    pass.OnClaimMission.Register(this, &SP_Manager::TellMission);
    pass.OnPurchasedPremium.Register(this, &SP_Manager::TellPurchase);
    pass.OnExpiredSeason.Register(this, &SP_Manager::TellExpiry);
    TheProgression().passPointArrived->Register(this, &SP_Manager::OnPointArrived);
    // Comes after the registrations, because Initialize may itself raise OnExpiredSeason for a
    // season that ended while the game was closed.
    pass.Initialize();
}

void SP_Manager::OnFrame() {
    if (!survivorPassManager->SurvivorPassEnabled() || !cont.IsDue()) return;
    survivorPassManager->FlushMissionProgress();
    survivorPassManager->UpdateNewDay();
    survivorPassManager->UpdateNewSession();
}

/// Saves the progress of missions. Handlers needn't be removed: they end with their receiver.
void SP_Manager::OnDestroy() {
    if (survivorPassManager) survivorPassManager->FlushMissionProgress();
}

// ---- analytics

static void Tell(const std::string& name, double value) { Statics<DesignEvents>().Design(name, value); }

// Counts whole days only: 2.9 days give 2.
double SP_Manager::GetDays() const { return std::floor((InternetTimeHelper::TimeNow() - survivorPassManager->StartedSurvivorPass()).TotalDays()); }

void SP_Manager::TellLevel() {
    int level = survivorPassManager->Level();
    Tell("pass:level reached", level);
    // Tests for equality because the level can rise beyond the last one. It goes up by one at a
    // time, so it can't skip this value.
    if (level == survivorPassManager->MaxLevel()) Tell("pass:completed", GetDays());
}

void SP_Manager::TellMission(const Ref<SP_Mission>& mission) {
    Tell(fmt::format("pass:mission claimed:{}:{}", EnumName(mission->MissionType()), EnumName(mission->MissionRequirement())), survivorPassManager->Level());
}

void SP_Manager::TellPurchase() { Tell("pass:premium purchased", GetDays()); }
// The event is raised before the new season sets the level back to 1, so this still reports the
// level of the old one.
void SP_Manager::TellExpiry() { Tell("pass:expired", survivorPassManager->Level()); }
void SP_Manager::OnPointArrived() { KV_AudioHelper::Play(SFX_OnGetDropPassPoint); }
