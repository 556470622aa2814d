// The window that sells "no ads".
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class UINoADS : public UIGenericWindow {
public:
    Usual<SharedVoidEvent> closeEvent{"CloseNoAds"};
    FIELDS(UINoADS, UIGenericWindow, closeEvent)

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    std::string GetPackNames() const;
    float cont = 0;          // seconds that it has been open
    std::string shownPacks;  // none while it is closed
};
