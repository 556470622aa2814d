// Passes the current theme's value of a property to the calls that a designer lists: {"KV_ThemeSetter": {"manager": "@Themes",
// "property": "@CoinPicture", "initialize": true, "spriteSet": [{"call": "Coin/Picture.SetSprite"}]}}.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "game/core/themes/KV_ThemeProperty.h"

class KV_ThemeManager;

class KV_ThemeSetter : public Component {
public:
    Ref<KV_ThemeManager> manager;
    bool initialize = false;  // also makes the calls when it is enabled
    Ref<KV_ThemeProperty> property;
    CallList<Color> colorSet;
    CallList<float> floatSet;
    CallList<bool> boolSet;
    CallList<Vector3> vector3Set;
    CallList<Ref<Sprite>> spriteSet;
    CallList<Ref<Object>> texture2DSet, materialSet, meshSet, gameObjectSet, objectSet;
    CallList<std::string> stringSet;
    CallList<StreamedRef<ConfigAsset>> assetReferenceSet;

    void OnThemeChange();

    FIELDS(KV_ThemeSetter, Component, manager, initialize, property, colorSet, floatSet, boolSet, vector3Set, spriteSet, texture2DSet,
           materialSet, meshSet, gameObjectSet, objectSet, stringSet, assetReferenceSet)
    OPERATIONS(KV_ThemeSetter, OnThemeChange)

protected:
    void OnEnable() override;
    void OnDisable() override;
};
