// The diaries, as a finger goes through them: they follow what happens on the map, and each place gives its gift once.
#include "engine/data/Content.h"
#include "engine/system/Application.h"
#include "engine/ui/Label.h"
#include "game/camp/screens/growth/UICampLevelUp.h"
#include "game/camp/screens/growth/UICampReward.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/drops/KV_Drop.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/diaries/UIDiariesStatistics.h"
#include "game/expeditions/diaries/UIDirariesExpedition.h"
#include "game/expeditions/diaries/UIDirariesExpeditionHistoric.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/data/ExpeditionVariable.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/ExpeditionClaim.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "tests/PlayedGame.h"

namespace {

// Goes through the diaries with a finger and compares the texts, bars and alerts shown there with
// what was done to the expeditions. The helpers skip the journey itself: BringBack fills a team,
// starts it and takes the remaining time away, and BringHome also claims the reward, which writes
// the entry into the past. Claiming puts another expedition into the slot, so whatever a test
// wants to compare later, such as the place or a text, has to be read before the claim. Both locks
// are opened by the constructor, since the tests move between camp and map.
class DiariesTest : public PlayedGame {
protected:
    DiariesTest() : PlayedGame({"CampLock", "MapLock"}) { Open("CampTab"); }

    static ExpeditionManager& Manager() { return *ExpeditionManager::Instance(); }
    static ExpeditionPlace BringBack(int slot) {
        auto expedition = Manager().GetExpedition(slot);
        expedition->SetLeader(0);
        // The team is filled directly, without the roster or the windows. The slot's number serves
        // as the ally's index, so two slots don't share an ally.
        for (int& ally : expedition->IndexAllies) ally = slot;
        expedition->StartExpedition();
        // That is about 69 days, enough to end the journey at once without running the game for
        // its whole length.
        expedition->RemoveMinutes(100'000);
        return expedition->Place;
    }
    static ExpeditionPlace BringHome(int slot) {
        auto place = BringBack(slot);
        Manager().GetExpedition(slot)->ClaimReward({}, 0);
        return place;
    }
    static std::vector<std::string> ReadPast() {
        std::vector<std::string> places;
        for (auto* entry : TheWorld().FindAll<UIDirariesExpeditionHistoric>()) places.push_back(entry->locationText->GetText());
        return places;
    }
    static std::string Write(ExpeditionRank rank, ExpeditionPlace place) { return GameBoxHelper::GetEmoji(rank) + " " + GameBoxHelper::GetName(place); }
};

TEST_F(DiariesTest, TheyFollowWhatHappensOnTheMap) {
    ExpeditionPlace denver = BringHome(0), vegas = BringHome(1);
    finger.Tap("OpenDiaries");
    EXPECT_EQ(ReadPast(), (std::vector{Write(ExpeditionRank::Blue, vegas), Write(ExpeditionRank::White, denver)})) << "the latest first";

    auto entries = TheWorld().FindAll<UIDirariesExpedition>(true);
    // An entry is looked up by its slot, not by its position in the list. The result is used
    // without a check, so the page must have an entry for slot 2.
    auto* entry = *std::ranges::find(entries, 2, &UIDirariesExpedition::expeditionIndex);
    EXPECT_TRUE(entry->GetObject().IsActive() && !entry->completedBar->IsActive()) << "nobody has left for it";
    BringBack(2);
    EXPECT_TRUE(entry->completedBar->IsActive()) << "at once";
    // Read before the claim, because afterwards this entry shows the next expedition. The text
    // must then turn up unchanged as the first line of the past.
    std::string back = entry->locationText->GetText();
    Manager().GetExpedition(2)->ClaimReward({}, 0);
    EXPECT_FALSE(entry->completedBar->IsActive()) << "another one has taken the slot";
    ASSERT_EQ(ReadPast().size(), 3u);
    EXPECT_EQ(ReadPast()[0], back);

    BringBack(1);
    finger.Tap((*std::ranges::find(entries, 1, &UIDirariesExpedition::expeditionIndex))->expeditionButton->GetObject(), 2);
    EXPECT_TRUE(TheExpeditions().mapTab->IsOpen()) << "who is back is received there";
}

/// Money is counted in kills, and a kill pays ever more.
TEST_F(DiariesTest, WhatTheyBroughtStaysWhatItWas) {
    auto expedition = Manager().GetExpedition(0);
    BringBack(0);
    // The reward is replaced by a single one of 300 before it is paid, so the test doesn't depend
    // on the designers' table.
    Manager().expeditions.Get(expedition->Rank)->Rewards[expedition->Reward]->Rewards = {{.Amount = 300}};
    // Pay returns what was really given. The diaries must show these amounts and not work them out
    // again.
    GatherScreenData found = ExpeditionClaim::Pay(*expedition);
    TheWorld().Find<UICampLevelUp>()->Close();  // a higher camp level brings more of everything
    // Raised a millionfold only after the payment: an entry that computed its money while being
    // opened would now show a far higher amount.
    TheHero().incomeMultiplier->SetValue(1e6);
    finger.Tap("OpenDiaries");
    auto& shown = TheWorld().Find<UIDirariesExpeditionHistoric>()->rewards;
    EXPECT_EQ(shown[0]->amountText->GetText(), KV_KiloFormat::FormatNumberNoCase(std::floor(found.Exp)));
    EXPECT_EQ(shown[1]->amountText->GetText(), "×" + KV_KiloFormat::FormatNumberNoCase(found.Resources.Get(Currency::Money)));
}

TEST_F(DiariesTest, TheSectionCallsOnceForEachGift) {
    BringBack(0);
    BringBack(1);
    BringHome(2);
    // The alerts get a second to follow the claims before they are counted.
    game.Run(1);
    EXPECT_EQ(KV_AlertManager::CountGifts("Camp"), 3) << "two are back, and one place has a gift";
}

TEST_F(DiariesTest, EachPlaceGivesItsGiftOnce) {
    std::string denver(EnumName(BringHome(0)));
    auto& history = Manager().History;  // with what only a newer game knows
    // With 9 each, leader 99 and place 99 lead their tallies, ahead of the single journey just
    // made. The statistics therefore have to cope with favourites this game has no entry for.
    history.LeaderHistoric[99] = history.LocationsHistoric[ExpeditionPlace(99)] = 9;
    history.CollectedLocationReward = {ExpeditionPlace(98)};
    auto ingots = GameBoxHelper::GetCurrency(Currency::Ingot);
    double before = ingots->Value(), gift = Manager().expedidionPlaceReward.Amount;
    // The buttons in the list of places carry the enum names, so the last tap lands on the place
    // just visited and takes its gift.
    for (auto* button : {"OpenDiaries", "Statistics", "OpenPlaces", denver.c_str()}) finger.Tap(button, 1);
    EXPECT_EQ(ingots->Value(), before + gift);
    EXPECT_EQ(TheWorld().FindAll<KV_Drop>().size(), 5u) << "they fly once";
    EXPECT_FALSE(KV_AlertManager::HasAlert("Camp/Map/Diaries"));
    // Neither a second tap on the same place nor one on a place without a visit may move the
    // balance, which stays at before + gift.
    finger.Tap(denver, 1);
    finger.Tap("Boston", 1);  // no expedition was there
    EXPECT_EQ(ingots->Value(), before + gift);
}

TEST_F(DiariesTest, OfEqualFavouritesTheLatestWins) {
    KV_Dictionary<int, int> counts;
    // Keys 3 and 9 share the highest count, 5, and 9 was added later. Key 1 follows with only 4,
    // so simply taking the last entry would fail too.
    counts[7] = 2;
    counts[3] = 5;
    counts[9] = 5;
    counts[1] = 4;
    EXPECT_EQ(UIDiariesStatistics::GetKeyWithHigherValue(counts), 9);
}

}  // namespace
