// Base of windows that sell packs: reports to analytics which packs were shown, and for how long.
#pragma once
#include "game/ui/windows/UIGenericWindow.h"

class PackWindow : public UIGenericWindow {
public:
    FIELDS(PackWindow, UIGenericWindow)

protected:
    explicit PackWindow(const char* placement) : placement(placement) {}
    virtual std::string GetPackNames() const = 0;  // separated by ","

    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    const char* placement;
    float cont = 0;          // real seconds since it opened
    std::string shownPacks;  // empty while it is closed
};
