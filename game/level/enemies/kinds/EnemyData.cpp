#include "game/level/enemies/kinds/EnemyData.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/ui/Sprite.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/run/LevelConfiguration.h"

REGISTER(EnemyData);

Ref<EnemyData> EnemyData::Find(EnemyClass kind) {
    auto all = Statics<Content>().All<EnemyData>();
    auto found = std::ranges::find(all, kind, &EnemyData::Kind);
    return found == all.end() ? nullptr : *found;
}

static bool IsInWaves(EnemyClass kind) {
    return std::ranges::any_of(Statics<Content>().All<LevelConfiguration>(), [kind](auto* level) {
        return std::ranges::any_of(level->Slots, [kind](auto& slot) { return slot.SlotEnemies.CommonEnemies.Find(kind); });
    });
}

void EnemyData::FindMistakes(Mistakes& mistakes) const {
    if (!Among && Icon && !IsInWaves(Kind)) mistakes.Add("Among", "no wave names him: among whom does he come?");
    if (Among && !Icon) mistakes.Add("Icon", "nobody is told that he is new");
    if (Icon && Title.IsEmpty()) mistakes.Add("Title", "who is he?");
    if (Icon && Subtitle.IsEmpty()) mistakes.Add("Subtitle", "what should the player know of him?");
    if (Icon && !Render.Template && !Render.TemplateLoad) mistakes.Add("Render", "the notice that he is new shows nobody");
    if (!Pool) return;
    auto* figure = Statics<Content>().Find<Template>(Pool->templateReference.GetKey());
    LookInto(figure, [&](SceneObject& one) {
        if (!one.Get<EnemyController>()) mistakes.Add("Pool", fmt::format("\"@{}\" has no EnemyController: let it use \"Undead\"", figure->name));
    });
}
