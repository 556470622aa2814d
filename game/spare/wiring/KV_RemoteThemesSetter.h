// Sets the themes of a KV_ThemeManager from a text of one-letter codes, such as the remote value "c, a, b".
#pragma once
#include "engine/object/Component.h"
#include "game/core/themes/KV_ThemeManager.h"

class KV_RemoteThemesSetter : public Component {
public:
    struct ThemePair {
        Ref<KV_ThemeData> theme;
        std::string code;  // one letter
        FIELDS(ThemePair, NoBase, theme, code)
    };

    Ref<KV_ThemeManager> themeManager;
    std::vector<ThemePair> themeCodes;

    /// Letters without a theme are passed over; a text of nothing but spaces changes nothing.
    void SetupThemeManager(const std::string& remoteString);

    FIELDS(KV_RemoteThemesSetter, Component, themeManager, themeCodes)
    OPERATIONS(KV_RemoteThemesSetter, SetupThemeManager)
};
