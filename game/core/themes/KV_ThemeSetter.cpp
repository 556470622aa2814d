/*
 * Listens to its manager's ThemeSet from OnEnable to OnDisable, and at each raise invokes the one
 * call list that belongs to the property's type. The event carries no value: OnThemeChange reads
 * the property, so the theme's value must be in there before the event is raised.
 */
#include "game/core/themes/KV_ThemeSetter.h"
#include "game/core/themes/KV_ThemeManager.h"

REGISTER(KV_ThemeSetter);

void KV_ThemeSetter::OnEnable() {
    if (manager) manager->ThemeSet.Register(this, &KV_ThemeSetter::OnThemeChange);
    // A setter that is enabled after the theme was set has missed ThemeSet. Without this it would
    // pass nothing on until the next change.
    if (initialize) OnThemeChange();
}
void KV_ThemeSetter::OnDisable() {
    if (manager) manager->ThemeSet.Unregister(this, &KV_ThemeSetter::OnThemeChange);
}

void KV_ThemeSetter::OnThemeChange() {
    if (!property) return;
    const KV_ThemePropertyValue& value = property->value;
    switch (property->type) {
        case ThemePropertyType::Color: return colorSet.Invoke(value.color);
        case ThemePropertyType::Float: return floatSet.Invoke(value.number);
        case ThemePropertyType::Bool: return boolSet.Invoke(value.isOn);
        case ThemePropertyType::Vector3: return vector3Set.Invoke(value.vector);
        case ThemePropertyType::Sprite: return spriteSet.Invoke(value.sprite);
        // From here to Object, the types share value.object and differ only in the list that is
        // invoked.
        case ThemePropertyType::Texture2D: return texture2DSet.Invoke(value.object);
        case ThemePropertyType::Material: return materialSet.Invoke(value.object);
        case ThemePropertyType::Mesh: return meshSet.Invoke(value.object);
        case ThemePropertyType::SceneObject: return gameObjectSet.Invoke(value.object);
        case ThemePropertyType::Object: return objectSet.Invoke(value.object);
        case ThemePropertyType::String: return stringSet.Invoke(value.text);
        case ThemePropertyType::AssetReference: return assetReferenceSet.Invoke(value.asset);
    }
}
