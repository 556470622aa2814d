/*
 * Gives Surroundings and RoadPiece minimal bodies: a landscape changes without blending or
 * touching the weather. Surroundings.cpp and RoadPiece.cpp define the same functions, so a program
 * can link only one set.
 */
#include "engine/data/Registry.h"
#include "engine/effect/Effect.h"
#include "engine/view/surroundings/RoadPiece.h"
#include "engine/view/surroundings/Surroundings.h"
REGISTER(Landscape);
REGISTER_LOOK(RoadPiece);
void Surroundings::Show(const Ref<Landscape>& to, float) { Get().landscape = to; }
Surroundings& Surroundings::Get() { return Statics<Surroundings>(); }
void Surroundings::Update(float) {}
Bounds RoadPiece::GetBounds() const { return {GetObject().GetPosition(), 1}; }
void RoadPiece::OnEnable() {}
void RoadPiece::OnDisable() {}
