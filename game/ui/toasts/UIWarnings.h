// Short messages over everything else: UIWarnings::ShowWarn("Opens at level 8"). The scene that has a place for them shows
// them; elsewhere they are only logged.
#pragma once
#include <string>
#include <string_view>

class UIWarnings {
public:
    static constexpr float usualSeconds = 1.5f;  // of true time
    static void ShowWarn(std::string_view text, float seconds = usualSeconds);
};
