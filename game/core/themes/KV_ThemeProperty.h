// One thing that themes differ in: the colour of the fog, the picture of a coin. It holds the value of the present theme.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

enum class ThemePropertyType {
    Color, Float, Bool, Vector3,
    Sprite, Texture2D, Material, Mesh, SceneObject, Object,  // but for Sprite all the same: some asset
    String, AssetReference
};
NAMES(ThemePropertyType, Color, Float, Bool, Vector3, Sprite, Texture2D, Material, Mesh, SceneObject, Object, String, AssetReference)

class KV_ThemeProperty;
class Sprite;

/// {"property": "@CoinPicture", "object": "@Ingot"}: only what belongs to the property's type counts.
struct KV_ThemePropertyValue {
    Ref<KV_ThemeProperty> property;
    Color color;
    float number = 0;
    bool isOn = false;
    Vector3 vector{0};
    Ref<Sprite> sprite;
    Ref<ConfigAsset> object;  // of any other kind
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
