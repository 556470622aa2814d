#include "game/level/enemies/looks/GreatestDanger.h"
#include "engine/data/Registry.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/Roster.h"
#include "engine/ui/world/WorldLabel.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(GreatestDanger);

static Roster<EnemyController>& Dangers() { return Statics<Roster<EnemyController>>(); }
void GreatestDanger::Watch(EnemyController& enemy) { Dangers().Enter(enemy); }
void GreatestDanger::Forget(EnemyController& enemy) { Dangers().Leave(enemy); }

EnemyController* GreatestDanger::Find() const {
    auto& hero = TheBattle().protagonist->View();
    if (!hero) return nullptr;
    const Vector3 middle = hero->GetPosition() + Vector3(0, 0, ahead);
    auto fearOf = [&](const EnemyController* enemy) {
        if (!enemy->IsFighting()) return -1e9f;
        constexpr float stays = 3;  // metres that another has to be nearer: the eye shouldn't jump
        return 1000.f * (2 * enemy->IsBoss() + enemy->IsGreat()) + (marked.Get() == enemy ? stays : 0) - glm::distance(enemy->GetObject().GetPosition(), middle);
    };
    auto all = Dangers().GetAll();
    auto greatest = std::ranges::max_element(all, {}, fearOf);
    return greatest == all.end() || !(*greatest)->IsFighting() ? nullptr : *greatest;
}

void GreatestDanger::Mark(EnemyController* enemy) {
    if (figure) figure->SetFloat("_Outline", 0);
    marked = enemy;
    figure = enemy ? enemy->GetInChildren<FigureModel>(true) : nullptr;
    if (figure) figure->SetColor("_Outline_Color", {1, 0.2f, 0.1f}), figure->SetFloat("_Outline", 1);
}

void GreatestDanger::OnAfterFrame() {
    EnemyController* greatest = Find();
    if (marked.Get() != greatest) Mark(greatest);
    skull->SetEnabled(greatest);
    if (greatest) skull->GetObject().SetPosition(greatest->GetObject().GetPosition() + Vector3(0, greatest->offsetBar + overBar, 0));
}
