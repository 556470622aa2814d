// Base of windows that sell packs: the statistics learn which were shown, and for how long.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class PackWindow : public UIGenericWindow {
public:
    FIELDS(PackWindow, UIGenericWindow)

protected:
    explicit PackWindow(const char* placement) : placement(placement) {}
    virtual std::string GetPackNames() const = 0;  // joined by ","

    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    const char* placement;
    float cont = 0;          // true seconds that it has been open
    std::string shownPacks;  // none while it is closed
};
