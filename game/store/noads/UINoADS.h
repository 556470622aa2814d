// The window that sells "no ads".
#pragma once
#include "game/store/window/PackWindow.h"

class UINoADS : public PackWindow {
public:
    UINoADS() : PackWindow("popup_no_ads") { staysAtGameOver = true; }
    FIELDS(UINoADS, PackWindow)

protected:
    void OnStart() override;
    void OnOpen() override;
    std::string GetPackNames() const override;
};
