// The window that sells "no ads".
#pragma once
#include "game/store/window/PackWindow.h"

class UINoADS : public PackWindow {
public:
    UINoADS() : PackWindow("popup_no_ads") {}
    Usual<SharedVoidEvent> closeEvent{"CloseNoAds"};
    FIELDS(UINoADS, PackWindow, closeEvent)

protected:
    void OnStart() override;
    void OnOpen() override;
    std::string GetPackNames() const override;
};
