#include "game/level/enemies/looks/EnemyDamageVisual.h"
#include "engine/data/Registry.h"
#include "engine/figure/FigureModel.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(EnemyDamageVisual);

void EnemyDamageVisual::OnFirstFrame() {
    enemyController = Get<EnemyController>();
    figure = GetInChildren<FigureModel>(true);
    if (enemyController) enemyController->OnHit.Register(this, &EnemyDamageVisual::Show);
}

void EnemyDamageVisual::Show() { if (figure) figure->SetPaint(Paint::Wound, 1 - enemyController->HealthPercent()); }
void EnemyDamageVisual::OnDisable() { if (figure) figure->SetPaint(Paint::Wound, 0); }
