/*
 * Draws the parts of a diary entry, which derived classes call as they need. Rewards come either
 * from a configured ExpeditionReward or from what was actually gathered; both ways fill the same
 * slots, with experience in slot 0 and the other rewards from slot 1 on.
 */
#include "game/expeditions/diaries/UIDiaryEntry.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/camp/CampBoard.h"
#include "game/camp/CampShared.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/screens/growth/UICampReward.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"

void UIDiaryEntry::ShowPlace(ExpeditionRank rank, ExpeditionPlace place) {
    locationText->SetText(GameBoxHelper::GetEmoji(rank) + " " + GameBoxHelper::GetName(place));
}

void UIDiaryEntry::ShowLeader(const Ref<HeroData>& hero) {
    // Icon and live picture are both set in either case, so an entry that is filled again keeps
    // nothing of its former leader.
    leaderImage->SetIcon(hero ? "" : emptySlot);
    if (hero) AllyFaces::Show(*leaderImage, hero->name, hero->RenderMenuData.Template);
    else leaderImage->SetLive(nullptr);
}

void UIDiaryEntry::ShowAllies(std::span<const int> indexes) {
    auto& kinds = TheAllies().roster->allies;
    for (std::size_t i = 0; i < allies.size(); ++i) {
        // With indexes {3, -1} and four pictures, the first shows ally 3 if there is such a kind,
        // the second the empty icon, and the others are hidden.
        bool isThere = i < indexes.size() && indexes[i] >= 0 && std::size_t(indexes[i]) < kinds.size();
        allies[i]->GetObject().SetActive(i < indexes.size());
        allies[i]->SetIcon(isThere ? "" : emptySlot);
        if (isThere) AllyFaces::Show(*allies[i], kinds[indexes[i]]);
        else allies[i]->SetLive(nullptr);
    }
}

void UIDiaryEntry::ShowRewards(const ExpeditionReward* reward) {
    // The bound includes the size because slot 0 is the experience: two rewards use slots 0 to 2.
    for (std::size_t i = 0; i < rewards.size(); ++i) rewards[i]->GetObject().SetActive(reward && i <= reward->Rewards.size());
    if (!reward || rewards.empty()) return;
    // Must follow the loop above, which would otherwise show slot 0 again at the camp's last
    // level.
    ShowExperience(reward->TotalExperience());
    // Slot i takes reward i - 1; rewards beyond the last slot are not shown.
    for (std::size_t i = 1; i < rewards.size() && i <= reward->Rewards.size(); ++i) rewards[i]->Setup(reward->Rewards[i - 1]);
}

void UIDiaryEntry::ShowFound(const GatherScreenData& found) {
    for (std::size_t i = 0; i < rewards.size(); ++i) rewards[i]->GetObject().SetActive(i <= found.CountKinds());
    ShowExperience(found.Exp);
    UICampReward::Fill(rewards, 1, found);
}

/// Hidden at the camp's last level, where experience is of no use.
void UIDiaryEntry::ShowExperience(float amount) {
    rewards[0]->SetupCampExp(amount);
    rewards[0]->GetObject().SetActive(!TheCamp().campLevel->IsMaxed());
}
