// On a giant who returns: each time he comes again he fights in another way, by the next lesson of his list, and after the last one
// by the first again. LevelBosses tells him how often he was here; the banner tells the player what to expect.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ConfigAsset.h"
#include "engine/text/Texts.h"
#include "game/level/types.h"

class EnemyController;
class EnemyStats;
class KV_SoundSet;

/// What a giant may have learnt since last time. From a moment of his fight on he does all that is set here.
class GiantLesson : public ConfigAsset {
public:
    LocalizedString told;     // one short line, as he appears
    float below = 1;          // he does it once he has this share of his health or less; 1: as soon as he comes
    Ref<EnemyStats> stats;    // replace his own
    bool leaps = false;       // once more, even from close by
    EnemyClass helperKind = EnemyClass::Undead;
    int helpers = 0;          // come all at once
    float shieldSeconds = 0;  // battle seconds for which nobody can hurt him

    static constexpr Limit limits[] = {{"below", {0, 1}}};
    FIELDS(GiantLesson, ConfigAsset, told, below, stats, leaps, helperKind, helpers, shieldSeconds)
};

class GiantLessons : public Component {
public:
    std::vector<Ref<GiantLesson>> lessons;
    int since = 0;              // before this level he comes without a lesson
    Ref<SceneObject> shield;    // shown while it holds
    Ref<KV_SoundSet> warCry;    // when he begins something in the middle of a fight
    Usual<KV_SoundSet> SFX_HitArmour;  // a blow on his shield

    void ComeAgain(int timesBefore);
    const GiantLesson* Today() const { return today.Get(); }

    FIELDS(GiantLessons, Component, lessons, since, shield, warCry, SFX_HitArmour)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void Begin(EnemyController&);
    void SetShield(float battleSeconds);

    Ref<GiantLesson> today;
    bool hasBegun = false;
    float shieldLeft = 0;
};
