// The shared enumerations and records: names in content, numbers in saves.
#include "game/ads/types.h"
#include "game/allies/types.h"
#include "game/analytics/types.h"
#include "game/camp/types.h"
#include "game/core/types.h"
#include "game/economy/Reward.h"
#include "game/economy/types.h"
#include "game/expeditions/types.h"
#include "game/perks/types.h"
#include "game/progression/types.h"
#include "game/save/types.h"
#include "game/services/types.h"
#include "game/sidegames/types.h"
#include "game/store/types.h"
#include "game/tutorial/types.h"
#include "game/ui/types.h"

namespace {

/// A member that its NAMES forget can't be read; one in the wrong place changes what every save means.
template <class Enum>
void ExpectNamesUpTo(Enum last, int number, int first = 0) {
    // Set by the lambda below and still 0 if ListNames doesn't call it, in which case the second
    // check fails.
    int count = 0;
    // Takes the names as text and the members as separate arguments. How many there are is enough,
    // so neither the text nor the values are read.
    auto list = [&](std::string_view, auto... values) { count = int(sizeof...(values)); };
    // The argument picks the enum through its type; its value plays no part in the listing.
    ListNames(last, list);
    auto advice = fmt::format("saves hold the numbers of {}: new values go to its end. All are in its NAMES, and the last one is here", TypeName<Enum>());
    EXPECT_EQ(int(last), number) << advice;
    // Numbers from first to last, both included: 44 from 0 makes 45 names, and 7 from 1 makes 7.
    EXPECT_EQ(count, number - first + 1) << advice;
}

// Each line holds an enum's last member and its number. Adding a member at the end means changing
// both here; a failure without such an addition means that numbers have shifted. ExpeditionRank is
// the one that starts at 1.
TEST(Types, SavesKeepTheirNumbers) {
    ExpectNamesUpTo(RewardRequest::GetTokeSlotMachine, 44);
    ExpectNamesUpTo(ExpeditionPlace::Boston, 42);
    ExpectNamesUpTo(ExpeditionRank::Black, 7, 1);
    ExpectNamesUpTo(StoreTypeItem::RandomCardPerk, 20);
    ExpectNamesUpTo(QuestType::UpgradePerks, 17);
    ExpectNamesUpTo(RewardType::PerkCrate, 12);
    ExpectNamesUpTo(VIPRewardType::IAPImprove, 9);
    ExpectNamesUpTo(Currency::Radio, 6);
    ExpectNamesUpTo(CanvasTypes::PopupsFront, 9);
    ExpectNamesUpTo(UIRootId::OverNavigation, 8);
}

}
