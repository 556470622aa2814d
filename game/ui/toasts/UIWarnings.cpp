#include "game/ui/toasts/UIWarnings.h"
#include "engine/system/Log.h"

void UIWarnings::ShowWarn(std::string_view text, float) { Log::Info("[UIWarnings] {}", text); }
