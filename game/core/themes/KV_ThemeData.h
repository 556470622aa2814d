// One theme of a KV_ThemeManager: a value for each of the manager's properties.
#pragma once
#include "game/core/themes/KV_ThemeProperty.h"

class KV_ThemeManager;

class KV_ThemeData : public ConfigAsset {
public:
    Ref<KV_ThemeManager> manager;
    Color themeColor;  // to show the theme in a list
    Ref<Sprite> themeIcon;
    std::vector<KV_ThemePropertyValue> values;

    void ApplyTheme();
    /// The theme's value for a property, or an empty one if the theme has none.
    KV_ThemePropertyValue GetPropertyValue(std::string_view propertyName) const;
    KV_ThemePropertyValue GetPropertyValue(const Ref<KV_ThemeProperty>&) const;

    FIELDS(KV_ThemeData, ConfigAsset, manager, themeColor, themeIcon, values)
    OPERATIONS(KV_ThemeData, ApplyTheme)
};
