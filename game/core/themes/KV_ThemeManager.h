// Changes the look of a scene: it copies the values of a theme into the shared properties, which KV_ThemeSetters then apply. The
// theme is chosen by code, by the level, or one after the other on an event.
#pragma once
#include "engine/shared/Event.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/themes/KV_ThemeData.h"

class SharedEventBase;

enum class AutoChangeThemeMode {
    Disabled,
    FixedAmountOfLevels,     // each theme is used for fixedLevelCount levels
    VariableAmountOfLevels,  // upToLevels has the number of levels of each theme
    OnDefinedLevels,         // upToLevels has the last level of each theme
    OnEventCall
};
NAMES(AutoChangeThemeMode, Disabled, FixedAmountOfLevels, VariableAmountOfLevels, OnDefinedLevels, OnEventCall)

class KV_ThemeManager : public ConfigAsset {
public:
    Event<> ThemeSet;
    Ref<SharedEventBase> setThemeTrigger, changeThemeTrigger;
    AutoChangeThemeMode autoChangeMode = AutoChangeThemeMode::Disabled;
    bool loopThemes = false;  // after the last theme the first one comes again; else the last one stays
    int fixedLevelCount = 1;
    Usual<SharedInt> currentLevel;
    std::vector<int> upToLevels;
    std::vector<Ref<KV_ThemeData>> themes;
    std::vector<Ref<KV_ThemeProperty>> properties;
    int currentThemeIndex = 0;

    void SetTheme(const Ref<KV_ThemeData>&);  // does nothing for another manager's theme
    void SetTheme(int themeIndex);
    void SetThemeAuto();
    void SelectNextTheme();  // takes effect with the next SetThemeAuto()
    Ref<KV_ThemeData> GetThemeFromLevelIndex(int level) const;
    /// The first and last of the levels around this one that share its theme; -1 if there is no theme, or no last level.
    void GetThemeExtremes(int level, int& first, int& last) const;

    void OnEnable() override;
    void OnDisable() override;
    static constexpr Limit limits[] = {{"fixedLevelCount", {1, 1'000'000}}};
    FIELDS(KV_ThemeManager, ConfigAsset, setThemeTrigger, changeThemeTrigger, autoChangeMode, loopThemes, fixedLevelCount,
           currentLevel, upToLevels, themes, properties, currentThemeIndex)
    OPERATIONS(KV_ThemeManager, SetThemeAuto, SelectNextTheme)

private:
    int FindTheme(int level) const;
    int GetLimit(std::size_t theme) const { return theme < upToLevels.size() ? upToLevels[theme] : 0; }
    int FindByCount(int level) const;
    int FindByLastLevel(int level) const;
};
