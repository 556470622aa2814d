// Gives fighters their health bars, one each, and moves the bars along with them.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/core/pools/Singleton.h"
#include "game/level/display/UIHealthBar.h"

class HealthBarsController : public Singleton<HealthBarsController> {
public:
    Usual<KV_PoolObject> templateHealthBar{"HealthBars"};
    std::vector<Ref<SharedVoidEvent>> levelLost;  // these events hide all bars, which would cover the words on the lost panel

    /// AddBar() for fighters that may exist before the battle's screen does, or outlast it: returns null without that screen.
    static Ref<UIHealthBar> Give(SceneObject& target, HealthBarColor, Vector3 offset, float scale = 0, bool smooth = false);
    static void TakeBack(Ref<UIHealthBar>&, SceneObject& target);

    /// A scale of 0 or less means the usual one. Returns null if the pool has no bar to give.
    Ref<UIHealthBar> AddBar(SceneObject& target, HealthBarColor, Vector3 offset, float scale = 0, bool smooth = false);
    void RemoveBar(SceneObject& target);

    FIELDS(HealthBarsController, Singleton<HealthBarsController>, templateHealthBar, levelLost)

protected:
    void OnFirstFrame() override;
    void OnAfterFrame() override;

private:
    struct Shown {
        Ref<SceneObject> target;
        Ref<UIHealthBar> bar;
    };
    std::vector<Shown> healthBars;
};
