// A coloured glow around a fighter, as large as the fighter's figure.
#pragma once
#include "engine/object/Component.h"

class FigureModel;
class ParticleEffect;

class AuraFX : public Component {
public:
    Ref<ParticleEffect> particle;

    void Show(const Color&, const FigureModel&);
    void Hide() { GetObject().SetActive(false); }

    FIELDS(AuraFX, Component, particle)
    OPERATIONS(AuraFX, Hide)
};
