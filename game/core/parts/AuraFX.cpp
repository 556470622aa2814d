/*
 * Sets colour, size and place of the particle effect before it activates the object that shows
 * them.
 */
#include "game/core/parts/AuraFX.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"

REGISTER(AuraFX);

void AuraFX::Show(const Color& color, const FigureModel& model) {
    if (particle) {
        particle->SetColor(color);
        // Without a shape, size and place stay as they were.
        if (const Figure* figure = model.GetShape()) {
            particle->effectSize = figure->reach;
            particle->GetObject().SetPosition(model.GetObject().ToWorld(figure->middle));
        }
    }
    GetObject().SetActive(true);
}
