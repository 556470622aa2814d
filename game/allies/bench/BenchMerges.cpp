#include "game/allies/bench/BenchMerges.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/time/Tween.h"
#include "engine/ui/Element.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "engine/view/camera/Camera.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIAllyCard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/bench/UIBenchAlly.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/AllyController.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/ui/widgets/GrowthFlash.h"

REGISTER(BenchMerges);

static SavedAlly MakeLike(const SavedAlly& ally, int tier) {
    auto made = std::make_shared<AllySave>();
    made->IndexAlly = ally->IndexAlly;
    made->Tier = tier;
    return made;
}

/// Cards below the visible part of the list will fly from its lower edge, not out of the buttons below it.
void BenchMerges::Remember() {
    seats.clear();
    float lowest = Element::Of(bench->scrollRect->GetObject())->GetRect().y;
    for (auto* one : bench->rows->GetObject().GetAllInChildren<UIBenchAlly>()) {
        if (!one->AllySave() || !one->card->GetObject().IsActive()) continue;
        Vector3 place = one->GetPlace();
        place.y = std::max(place.y, lowest + Element::Of(one->GetObject())->GetRect().height / 2);
        seats.push_back({one->AllySave(), one->card->Tier(), place});
    }
}

/// Takes the remembered cards that have become this ally: its own, and those of its kind that were used up.
std::vector<BenchMerges::Seat> BenchMerges::TakeParts(const SavedAlly& ally) {
    std::vector<Seat> parts;
    std::erase_if(seats, [&](const Seat& seat) {
        bool isPart = seat.ally == ally || (seat.ally->IndexAlly == ally->IndexAlly && !TheRoster().Has(seat.ally));
        if (isPart) parts.push_back(seat);
        return isPart;
    });
    return parts;
}

void BenchMerges::Play(std::vector<SavedAlly> merged) {
    std::ranges::stable_sort(merged, std::greater(), &AllySave::Tier);
    float delay = 0;
    for (auto& ally : merged) {
        if (!TheRoster().Has(ally)) continue;
        auto parts = TakeParts(ally);
        if (parts.empty()) continue;
        coming.push_back(ally);
        StartRoutine(Fuse(ally, std::move(parts), delay));
        delay += secondsBetween;
    }
    bench->rows->Refresh();
}

/// Lets the cards fly to the merged ally. It waits first, since the ally's new place is known only once the rows have changed.
Routine BenchMerges::Fuse(SavedAlly ally, std::vector<Seat> parts, float delay) {
    int tierBefore = ally->Tier - 1;
    std::vector<Ref<SceneObject>> cards;
    for (auto& [who, tier, place] : parts) {
        if (who == ally) tierBefore = tier;
        auto& card = flyingCard->Instantiate(&GetObject());
        card.Get<UIAllyCard>()->Show(MakeLike(who, tier));
        card.SetPosition(place);
        cards.emplace_back(&card);
        flying.emplace_back(&card);
    }
    co_await RealSeconds{delay + 0.05f};
    if (auto place = FindPlace(ally))
        for (auto& card : cards) Tween::Move(*card, *place, secondsToFly, Clock::Real).SetEase(Ease::InCubic);
    co_await RealSeconds{secondsToFly};
    for (auto& card : cards) Destroy(*card);
    std::erase_if(flying, [](auto& card) { return !card; });
    std::erase(coming, ally);
    bench->rows->Refresh();
    Land(ally, tierBefore);
}

std::optional<Vector3> BenchMerges::FindPlace(const SavedAlly& ally) const {
    if (auto* card = bench->FindCard(ally)) return card->GetPlace();
    auto* formation = TheWorld().Find<AlliesController>();
    auto figure = formation ? formation->GetAllyControllerBySave(ally) : nullptr;
    if (!figure || !Camera::GetMain()) return {};
    return Vector3(Vector2(Camera::GetMain()->ToScreen(figure->GetObject().GetPosition() + Vector3(0, 1.2f, 0))), 0);
}

void BenchMerges::Land(const SavedAlly& ally, int tierBefore) {
    KV_AudioHelper::Play(landSFX);
    double gain = TheRoster().GetAllyDPS(*ally) - TheRoster().GetAllyDPS(*MakeLike(ally, tierBefore));
    if (auto* card = bench->FindCard(ally)) GrowthFlash::Show(card->card->GetObject(), "+" + KV_KiloFormat::FormatNumber(gain));
    else if (auto figure = TheWorld().Find<AlliesController>()->GetAllyControllerBySave(ally)) figure->MergeFX();
}

bool BenchMerges::IsComing(const SavedAlly& ally) const { return Contains(coming, ally); }

void BenchMerges::Finish() {
    StopRoutines();
    for (auto& card : flying)
        if (card) Destroy(*card);
    flying.clear();
    coming.clear();
    seats.clear();
}
