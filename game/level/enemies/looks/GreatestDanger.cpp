#include "game/level/enemies/looks/GreatestDanger.h"
#include "engine/data/Registry.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/Roster.h"
#include "engine/ui/world/WorldLabel.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(GreatestDanger);

static Roster<EnemyController>& Dangers() { return Statics<Roster<EnemyController>>(); }

/// Paints the greatest danger red and all others duller, because flames and bile would outshine it. Giants keep their colours.
static void Paint(EnemyController& enemy, bool isGreatest) {
    auto* figure = enemy.GetInChildren<FigureModel>(true);
    figure->SetPaint(Paint::OutlineColor, {1, 0.2f, 0.1f});
    figure->SetPaint(Paint::Outline, isGreatest);
    if (enemy.IsBoss()) return;
    figure->SetPaint(Paint::HueColor, {1, 0.1f, 0.08f});
    figure->SetPaint(Paint::Hue, isGreatest ? 0.6f : 0);
    figure->SetPaint(Paint::AuraColor, {1, 0.1f, 0.05f, isGreatest ? 0.4f : 0});  // seen around allies who hide it
    figure->SetPaint(Paint::OverlayColor, isGreatest ? Color{0.9f, 0.1f, 0.08f} : Color{0.25f, 0.22f, 0.28f});
    figure->SetPaint(Paint::Overlay, isGreatest ? 0.1f : 0.7f);
}

void GreatestDanger::Watch(EnemyController& enemy) {
    Dangers().Enter(enemy);
    Paint(enemy, false);
}
void GreatestDanger::Forget(EnemyController& enemy) { Dangers().Leave(enemy); }

EnemyController* GreatestDanger::Find() const {
    auto& hero = TheBattle().protagonist->View();
    if (!hero) return nullptr;
    const Vector3 middle = hero->GetPosition() + Vector3(0, 0, ahead);
    auto fearOf = [&](const EnemyController* enemy) {
        if (!enemy->IsFighting()) return -1e9f;
        constexpr float stays = 2;  // metres by which another one has to be nearer to take the mark, which shouldn't jump
        const int rank = 4 * enemy->IsBoss() + 2 * enemy->IsGreat() + (enemy->GetEnemyClass() != EnemyClass::Undead);
        const Vector3 away = (enemy->GetObject().GetPosition() - middle) * Vector3(2, 1, 1);  // allies hide the sides
        return 1000.f * rank + (marked.Get() == enemy ? stays : 0) - glm::length(away);
    };
    auto all = Dangers().GetAll();
    auto greatest = std::ranges::max_element(all, {}, fearOf);
    return greatest == all.end() || !(*greatest)->IsFighting() ? nullptr : *greatest;
}

void GreatestDanger::OnAfterFrame() {
    EnemyController* greatest = Find();
    if (marked.Get() != greatest) {
        if (marked) {
            Paint(*marked, false);
            marked->BearOnBar(nullptr);
        }
        if (greatest) Paint(*greatest, true);
        marked = greatest;
    }
    const bool isOnBar = greatest && greatest->IsBoss() && greatest->BearOnBar(skull->icon);  // over a giant's bar the quest is shown
    skull->SetEnabled(greatest && !isOnBar);
    if (greatest) skull->GetObject().SetPosition(greatest->GetObject().GetPosition() + Vector3(0, greatest->offsetBar + overBar, 0));
}
