#include "game/perks/effects/PlantEffectAsset.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/system/Log.h"
#include "game/perks/runtime/PerkRuntime.h"

REGISTER(PlantEffectAsset);

void PlantEffectAsset::OnActivate(const PerkExecutionContext& context, Vector3 position) const {
    SceneObject& planted = plant->Instantiate(position);
    if (auto* runtime = planted.Get<PerkRuntime>()) runtime->Setup(context, position);
    else Log::Error("{}: the template {} needs a PerkRuntime, or it stays for ever", Describe(), plant->name);
}

void PlantEffectAsset::FindMistakes(Mistakes& mistakes) const {
    LookInto(plant.Get(), [&](SceneObject& planted) {
        if (!planted.Get<PerkRuntime>()) mistakes.Add("plant", "needs a PerkRuntime, such as a PerkAreaRuntime, or it stays for ever");
    });
}
