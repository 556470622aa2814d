// One theme: a value for each property of its manager.
#pragma once
#include "game/core/themes/KV_ThemeProperty.h"

class KV_ThemeManager;

class KV_ThemeData : public ConfigAsset {
public:
    Ref<KV_ThemeManager> manager;
    Color themeColor;  // to show it in a list
    Ref<Sprite> themeIcon;
    std::vector<KV_ThemePropertyValue> values;

    void ApplyTheme();
    /// An empty value for a property that the theme lacks.
    KV_ThemePropertyValue GetPropertyValue(std::string_view propertyName) const;
    KV_ThemePropertyValue GetPropertyValue(const Ref<KV_ThemeProperty>&) const;

    FIELDS(KV_ThemeData, ConfigAsset, manager, themeColor, themeIcon, values)
    OPERATIONS(KV_ThemeData, ApplyTheme)
};
