// Lets a giant who returns fight in another way each time: by the next lesson of his list, and after the last one by the first again.
// LevelBosses says how often the player has met him; the banner (UIBossFight) tells the player what to expect.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ConfigAsset.h"
#include "engine/text/Texts.h"
#include "game/level/types.h"

class EnemyController;
class EnemyStats;
class KV_SoundSet;

/// Something new that a giant does in his fight. He does all that is set here at once, when his health has fallen to `below`.
class GiantLesson : public ConfigAsset {
public:
    LocalizedString told;     // one short line, which the banner shows when he appears
    float below = 1;          // a share of his health; 1: as soon as he comes
    Ref<EnemyStats> stats;    // replace his own
    bool leaps = false;       // he leaps once more, even from close by
    EnemyClass helperKind = EnemyClass::Undead;
    int helpers = 0;          // how many of helperKind he calls
    float shieldSeconds = 0;  // battle seconds for which nobody can hurt him

    static constexpr Limit limits[] = {{"below", {0, 1}}};
    FIELDS(GiantLesson, ConfigAsset, told, below, stats, leaps, helperKind, helpers, shieldSeconds)
};

class GiantLessons : public Component {
public:
    std::vector<Ref<GiantLesson>> lessons;
    int since = 0;              // the first level at which he may have a lesson
    Ref<SceneObject> shield;    // shown while nobody can hurt him
    Ref<KV_SoundSet> warCry;    // heard if a lesson begins in the middle of the fight
    Usual<KV_SoundSet> SFX_HitArmour;  // a blow on his shield

    void ComeAgain(int timesBefore);  // chooses the lesson for this fight
    const GiantLesson* Today() const { return today.Get(); }  // null if he has none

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
