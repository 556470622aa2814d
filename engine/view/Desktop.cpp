#include "engine/view/Desktop.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/Xlib.h>
#include <algorithm>
#include <charconv>
#include <string_view>

static bool IsX11() { return SDL_GetCurrentVideoDriver() == std::string_view("x11"); }

float Desktop::GetScale() {
    Display* display = IsX11() ? XOpenDisplay(nullptr) : nullptr;
    if (!display) return 1;
    const char* setting = XGetDefault(display, "Xft", "dpi");  // desktops store their scale as the resolution of letters; 96 is 100%
    std::string_view text = setting ? setting : "";
    float dpi = 96;
    std::from_chars(text.data(), text.data() + text.size(), dpi);
    XCloseDisplay(display);
    return std::clamp(dpi / 96, 1.f, 4.f);
}

bool Desktop::HidesFrame(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    XWindowAttributes found;
    return IsX11() && SDL_GetWindowWMInfo(window, &info) && XGetWindowAttributes(info.info.x11.display, info.info.x11.window, &found) &&
           found.map_state == IsUnviewable;
}
