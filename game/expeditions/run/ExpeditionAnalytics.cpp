/*
 * Turns the manager's events and the camp's level-ups into analytics events. It listens to the
 * manager and not to single expeditions, so replacements are covered without registering again.
 */
#include "game/expeditions/run/ExpeditionAnalytics.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "engine/text/Ascii.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/core/RunBoard.h"
#include "game/expeditions/run/ExpeditionManager.h"

REGISTER(ExpeditionAnalytics);

void ExpeditionAnalytics::OnFirstFrame() {
    auto manager = ExpeditionManager::Instance();
    manager->onCompleteExpedition.Register(this, &ExpeditionAnalytics::OnComplete);
    manager->onCollectExpedition.Register(this, &ExpeditionAnalytics::OnCollect);
    TheCamp().campLevel->onLevelUp.Register(this, &ExpeditionAnalytics::OnCampLevelUp);
}

void ExpeditionAnalytics::SendDesignEvents(const char* action, ExpeditionRank rank) const {
    std::string name(EnumName(rank));
    // The rank's name goes in with a small first letter, as the last part of
    // "expedition:completed:...".
    name[0] = Ascii::ToLower(name[0]);
    Statics<DesignEvents>().Design(fmt::format("expedition:{}:{}", action, name), TheCamp().campLevel->GetLevel());
}

void ExpeditionAnalytics::OnCampLevelUp() {
    constexpr int last = 100;
    int level = TheCamp().campLevel->GetLevel();
    Statics<DesignEvents>().Design(fmt::format("camp:level:{}", level), TheRun().Level());
    // Compares for equality, so that levels past 100 don't send it again.
    if (level == last) Statics<Attribution>().Send("ashwalk_camp_complete");
}
