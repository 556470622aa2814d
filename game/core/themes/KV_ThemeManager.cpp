/*
 * Applies a theme by copying its values into the manager's properties, and finds the theme by the
 * level's number or by an index that is stepped on. The event setThemeTrigger leads to
 * SetThemeAuto(), which applies a theme, while changeThemeTrigger only moves the index and leaves
 * the properties as they are. FindTheme() gives -1 for no match, and SetTheme(int) ignores an
 * index outside the list, so the current theme then stays.
 */
#include "game/core/themes/KV_ThemeManager.h"
#include "engine/data/Registry.h"
#include "engine/shared/SharedEvent.h"

REGISTER(KV_ThemeProperty);
REGISTER(KV_ThemeData);
REGISTER(KV_ThemeManager);

void KV_ThemeData::ApplyTheme() {
    if (manager) manager->SetTheme(Ref<KV_ThemeData>(this));
}
// A theme without a manager gives an empty value, whatever its list holds.
KV_ThemePropertyValue KV_ThemeData::GetPropertyValue(std::string_view name) const {
    for (auto& value : values)
        if (manager && value.property && value.property->propertyName == name) return value;
    return {};
}
KV_ThemePropertyValue KV_ThemeData::GetPropertyValue(const Ref<KV_ThemeProperty>& property) const {
    for (auto& value : values)
        if (manager && value.property == property) return value;
    return {};
}

void KV_ThemeManager::OnEnable() {
    if (setThemeTrigger) setThemeTrigger->RegisterPlain({this, &KV_ThemeManager::SetThemeAuto});
    if (changeThemeTrigger) changeThemeTrigger->RegisterPlain({this, &KV_ThemeManager::SelectNextTheme});
}
void KV_ThemeManager::OnDisable() {
    if (setThemeTrigger) setThemeTrigger->UnregisterPlain({this, &KV_ThemeManager::SetThemeAuto});
    if (changeThemeTrigger) changeThemeTrigger->UnregisterPlain({this, &KV_ThemeManager::SelectNextTheme});
}

/// A property for which the theme has no value keeps the old one.
void KV_ThemeManager::SetTheme(const Ref<KV_ThemeData>& theme) {
    if (!theme || theme->manager.Get() != this) return;
    for (auto& property : properties)
        for (auto& value : theme->values)
            if (property && value.property == property) property->value = value;
    auto at = std::ranges::find(themes, theme);
    // A theme that isn't in the list is applied all the same, and the index goes to 0.
    currentThemeIndex = at == themes.end() ? 0 : int(at - themes.begin());
    ThemeSet.Raise();
}
void KV_ThemeManager::SetTheme(int index) {
    if (index >= 0 && index < int(themes.size())) SetTheme(themes[index]);
}
void KV_ThemeManager::SetThemeAuto() {
    if (autoChangeMode == AutoChangeThemeMode::Disabled || autoChangeMode == AutoChangeThemeMode::OnEventCall)
        SetTheme(currentThemeIndex);
    else SetTheme(FindTheme(currentLevel->GetValue()));
}
void KV_ThemeManager::SelectNextTheme() {
    int count = int(themes.size());
    // With 3 themes, 2 steps to 3 and becomes 0 when looping, else 2 again.
    if (++currentThemeIndex >= count) currentThemeIndex = loopThemes || count == 0 ? 0 : count - 1;
}

// ---- by the number of the level

Ref<KV_ThemeData> KV_ThemeManager::GetThemeFromLevelIndex(int level) const {
    int theme = FindTheme(level);
    return theme < 0 ? Ref<KV_ThemeData>() : themes[theme];
}

/// The index of the theme for a level; -1 for none.
int KV_ThemeManager::FindTheme(int level) const {
    int count = int(themes.size());
    if (count == 0 || level <= 0) return -1;
    if (autoChangeMode == AutoChangeThemeMode::VariableAmountOfLevels) return FindByCount(level);
    if (autoChangeMode == AutoChangeThemeMode::OnDefinedLevels) return FindByLastLevel(level);
    if (autoChangeMode != AutoChangeThemeMode::FixedAmountOfLevels || fixedLevelCount <= 0) return -1;
    // With 5 levels for each of 3 themes, level 11 gives 10 / 5 = 2, the last theme. Level 16
    // gives 3, which becomes 0 when looping and 2 otherwise.
    int index = (level - 1) / fixedLevelCount;
    return loopThemes ? index % count : std::min(index, count - 1);
}

// Here GetLimit() is the number of levels a theme lasts. With 3, 2 and 5, level 4 has 3 levels
// before it: the first theme takes 3 and leaves 0, the second takes 2 and goes below 0, so the
// index is 1.
int KV_ThemeManager::FindByCount(int level) const {
    int sum = 0, after = level - 1;
    for (std::size_t i = 0; i < themes.size(); ++i) sum += GetLimit(i);
    if (sum < level && !loopThemes) return int(themes.size()) - 1;
    // Without the check, themes whose limits are all 0 would cause a division by zero.
    if (sum > 0) after %= sum;
    for (std::size_t i = 0; i < themes.size(); ++i)
        if ((after -= GetLimit(i)) < 0) return int(i);
    return 0;
}

// Here GetLimit() is the last level of a theme, and the themes may be in any order: the smallest
// limit that isn't below the level wins. With 5, 10 and 20, level 7 gets the theme with 10.
int KV_ThemeManager::FindByLastLevel(int level) const {
    int most = 0, after = level - 1, found = -1;
    for (std::size_t i = 0; i < themes.size(); ++i) most = std::max(most, GetLimit(i));
    if (most == 0) return -1;
    // Beyond the highest limit, 20 in that example, level 23 counts as level 3 when looping, else
    // as level 20.
    if (level > most) after = loopThemes ? after % most : most - 1;
    for (std::size_t i = 0; i < themes.size(); ++i)
        if (GetLimit(i) > after && (found < 0 || GetLimit(i) < GetLimit(std::size_t(found)))) found = int(i);
    return std::max(found, 0);
}

void KV_ThemeManager::GetThemeExtremes(int level, int& first, int& last) const {
    first = last = -1;
    if (themes.size() == 1) {  // a single theme is for all levels
        first = 1;
        return;
    }
    int theme = FindTheme(level);
    if (theme < 0) return;
    // Searches outwards from the level. The way down ends at level 0 at the latest, where
    // FindTheme() gives -1.
    first = last = level;
    while (FindTheme(first - 1) == theme) --first;
    bool isForEver = !loopThemes && theme + 1 == int(themes.size());
    // A last of -1 means that the theme has no end. The bound of 10,000 levels ends the search
    // when themes loop and a single one of them has all the levels.
    if (isForEver) last = -1;
    else while (FindTheme(last + 1) == theme && last < level + 10'000) ++last;
}
