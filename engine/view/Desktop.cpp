#include "engine/view/Desktop.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_syswm.h>
#include <X11/Xlib.h>
#include <X11/Xutil.h>
#include <wayland-client-protocol.h>
#include <algorithm>
#include <charconv>
#include <cstdint>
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

/// GNOME only marks a window as an icon when the user goes to another workspace.
static bool IsIcon(Display* display, Window window) {
    static const Atom state = XInternAtom(display, "WM_STATE", False);
    Atom type = None;
    int format = 0;
    unsigned long count = 0, left = 0;
    unsigned char* found = nullptr;
    XGetWindowProperty(display, window, state, 0, 1, False, state, &type, &format, &count, &left, &found);
    bool isIcon = count && *reinterpret_cast<long*>(found) == IconicState;
    if (found) XFree(found);
    return isIcon;
}

/// i3 hides only the frame around the window then.
static bool IsFrameHidden(Display* display, Window window) {
    XWindowAttributes found;
    return XGetWindowAttributes(display, window, &found) && found.map_state == IsUnviewable;
}

/// A window that has the focus is seen.
static bool IsOnOtherWorkspace(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!IsX11() || SDL_GetKeyboardFocus() == window || !SDL_GetWindowWMInfo(window, &info)) return false;
    auto& x11 = info.info.x11;
    return IsIcon(x11.display, x11.window) || IsFrameHidden(x11.display, x11.window);
}

static wl_callback* awaited = nullptr;  // Wayland's answer that a picture was seen
static Uint64 awaitedSince = 0;

static bool IsUnseen() { return awaited && SDL_GetTicks64() - awaitedSince > 1000; }

bool Desktop::Hides(SDL_Window* window) {
    if (IsUnseen()) SDL_PumpEvents();  // takes the answer, which may have come during a long frame
    return IsUnseen() || IsOnOtherWorkspace(window);
}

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
