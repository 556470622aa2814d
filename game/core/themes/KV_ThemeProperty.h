// One property that themes differ in, such as the colour of the fog or the picture of a coin. It holds the current theme's value.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

enum class ThemePropertyType {
    Color, Float, Bool, Vector3,
    Sprite, Texture2D, Material, Mesh, SceneObject, Object,  // all but Sprite mean the same: any asset
    String, AssetReference
};
NAMES(ThemePropertyType, Color, Float, Bool, Vector3, Sprite, Texture2D, Material, Mesh, SceneObject, Object, String, AssetReference)

class KV_ThemeProperty;
class Sprite;

/// {"property": "@CoinPicture", "object": "@Ingot"}. Only the field that belongs to the property's type counts.
struct KV_ThemePropertyValue {
    Ref<KV_ThemeProperty> property;
    Color color;
    float number = 0;
    bool isOn = false;
    Vector3 vector{0};
    Ref<Sprite> sprite;
    Ref<ConfigAsset> object;  // any other asset
    std::string text;
    StreamedRef<ConfigAsset> asset;
    FIELDS(KV_ThemePropertyValue, NoBase, property, color, number, isOn, vector, sprite, object, text, asset)
};

class KV_ThemeProperty : public ConfigAsset {
public:
    std::string propertyName = "New Theme Property";
    ThemePropertyType type = ThemePropertyType::Color;
    KV_ThemePropertyValue value;

    void OnEnable() override { value.property = this; }
    FIELDS(KV_ThemeProperty, ConfigAsset, propertyName, type, value)
};
