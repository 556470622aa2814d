#include "game/store/offers/ButtonOfferOfTheDay.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/StoreBoard.h"
#include "game/store/offers/OfferOfTheDay.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(ButtonOfferOfTheDay);

Routine ButtonOfferOfTheDay::KeepFresh() {
    while (true) {
        Refresh();
        co_await RealSeconds{refreshInterval};
    }
}

void ButtonOfferOfTheDay::Refresh() {
    auto& offer = *TheStore().offerOfTheDay;
    bool isThere = offer.HasOfferOfTheDay() && !offer.GetWasPurchased() && offer.GetBundle();
    button->SetActive(isThere && !IsHeAt({Place::Lesson, Place::Challenge}));
    auto left = offer.GetTimeLeft();
    auto seconds = std::max<std::int64_t>(0, std::int64_t(left.TotalSeconds()));
    if (!isThere || std::exchange(lastSeconds, seconds) == seconds) return;
    timeText->SetText(GameBoxHelper::SimpleTimeText(left.TotalHours() >= 1 ? TimeSpan::FromHours(int(left.TotalHours())) : left));
}
