// Colours that tell the domains of log messages apart, such as economy or ads: see KV_Utility::Log.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"

class KV_Preferences : public ConfigAsset {
public:
    Color levelManagementColor{115 / 255.f, 132 / 255.f, 1};
    Color uiColor{1, 88 / 255.f, 246 / 255.f};
    Color economyColor{69 / 255.f, 203 / 255.f, 64 / 255.f};
    Color analyticsColor{1, 149 / 255.f, 52 / 255.f};
    Color adsColor{1, 236 / 255.f, 98 / 255.f};

    /// The asset of the content, or one with the default colours if there is none.
    static const KV_Preferences& Asset();

    FIELDS(KV_Preferences, ConfigAsset, levelManagementColor, uiColor, economyColor, analyticsColor, adsColor)

protected:
    void OnEnable() override;
};
