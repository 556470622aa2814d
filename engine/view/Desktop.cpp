#include "engine/view/Desktop.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/Xlib.h>
#include <wayland-client-protocol.h>
#include <algorithm>
#include <charconv>
#include <string_view>
#include <utility>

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

/// A window manager such as i3 hides only the frame around the window.
static bool IsFrameHidden(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    XWindowAttributes found;
    return IsX11() && SDL_GetWindowWMInfo(window, &info) && XGetWindowAttributes(info.info.x11.display, info.info.x11.window, &found) &&
           found.map_state == IsUnviewable;
}

static wl_callback* awaited = nullptr;  // Wayland's answer that a picture was seen
static Uint64 awaitedSince = 0;

bool Desktop::Hides(SDL_Window* window) { return IsFrameHidden(window) || (awaited && SDL_GetTicks64() - awaitedSince > 1000); }

void Desktop::ExpectSight(SDL_Window* window) {
    static constexpr wl_callback_listener listener{[](void*, wl_callback*, std::uint32_t) { ForgetSight(); }};
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (awaited || !SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_WAYLAND) return;
    awaited = wl_surface_frame(info.info.wl.surface);
    awaitedSince = SDL_GetTicks64();
    wl_callback_add_listener(awaited, &listener, nullptr);
}

void Desktop::ForgetSight() {
    if (awaited) wl_callback_destroy(std::exchange(awaited, nullptr));
}
