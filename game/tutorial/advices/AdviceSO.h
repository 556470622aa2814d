// A short advice for a player who has lost a level: what would help him now, and the page where he can do it.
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
    Ref<TutorialCondition> condition;  // none: the advice always fits
    Ref<SharedBool> showNotTrigger;    // set if the player did so in the lost level: then the advice doesn't fit
    Ref<TabData> page;
    Ref<SharedVoidEvent> showPlace;    // raised to show him the place: on the page, else in the battle

    void Init() const { if (condition) condition->StartCondition(); }
    bool Qualifies() const { return (!condition || condition->IsConditionCompleted()) && !IsOn(showNotTrigger); }

    FIELDS(AdviceSO, ConfigAsset, TextLocalized, Icon, condition, showNotTrigger, page, showPlace)
};
