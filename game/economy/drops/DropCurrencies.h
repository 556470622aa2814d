// Lets coins of a currency fall out of an object: when it appears, on an event, or when content calls Drop.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "game/economy/types.h"

class DropCurrencies : public Component {
public:
    enum class ActiveType { OnEnable, OnStart, OnEvent, Manual };

    ActiveType Active = ActiveType::OnEnable;
    Ref<SharedVoidEvent> onEvent;
    Needed<SceneObject> positionDrop;
    ::Currency currency = ::Currency::Money;
    int amount = 0;   // number of drops
    float value = 0;  // of each drop

    void Drop();

    FIELDS(DropCurrencies, Component, Active, onEvent, positionDrop, currency, amount, value)
    OPERATIONS(DropCurrencies, Drop)

protected:
    void OnEnable() override { if (Active == ActiveType::OnEnable) Drop(); }
    void OnFirstFrame() override;
};
NAMES(DropCurrencies::ActiveType, OnEnable, OnStart, OnEvent, Manual)
