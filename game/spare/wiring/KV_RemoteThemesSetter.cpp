/*
 * Replaces the manager's themes with those its letters name, in the order of the text; a repeated
 * letter repeats its theme.
 */
#include "game/spare/wiring/KV_RemoteThemesSetter.h"
#include "engine/text/Ascii.h"

REGISTER(KV_RemoteThemesSetter);

void KV_RemoteThemesSetter::SetupThemeManager(const std::string& remoteString) {
    std::string codes = remoteString;
    std::erase_if(codes, Ascii::IsSpace);
    if (!themeManager || codes.empty()) return;
    std::vector<Ref<KV_ThemeData>> themes;
    for (char code : codes) {
        auto pair = std::ranges::find(themeCodes, std::string(1, code), &ThemePair::code);
        // Commas are passed over like unknown letters. If no letter is known, the list becomes
        // empty.
        if (pair != themeCodes.end()) themes.push_back(pair->theme);
    }
    themeManager->themes = std::move(themes);
}
