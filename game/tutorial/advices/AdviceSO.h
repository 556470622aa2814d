// A short advice for who has lost a level: what would help him now, and the page where he does it.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "game/tutorial/data/TutorialCondition.h"

class Sprite;
class TabData;

class AdviceSO : public ConfigAsset {
public:
    LocalizedString TextLocalized;
    Needed<Sprite> Icon;
    Ref<TutorialCondition> condition;  // none: it always fits
    Ref<SharedBool> showNotTrigger;    // he did so in the lost level
    Ref<TabData> page;
    Ref<SharedVoidEvent> inBattle;     // shows him where, if that is no page

    void Init() const { if (condition) condition->StartCondition(); }
    bool Qualifies() const { return (!condition || condition->IsConditionCompleted()) && !IsOn(showNotTrigger); }

    FIELDS(AdviceSO, ConfigAsset, TextLocalized, Icon, condition, showNotTrigger, page, inBattle)
};
