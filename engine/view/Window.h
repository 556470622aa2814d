// The game's window with its OpenGL context, or only a buffer in memory for headless screenshots. Everything is drawn into a
// buffer of its own and then copied to the window, so that a screenshot is the same everywhere.
#pragma once
#include "engine/object/Math.h"
#include "engine/view/Rhythm.h"
#include <filesystem>
#include <optional>

class Application;
struct SDL_Surface;
struct SDL_Window;

class Window {
public:
    /// Without a size, the window has the usual one, or what the display has room for.
    Window(std::optional<Vector2Int> size, bool isVisible);
    ~Window();
    Window(const Window&) = delete;

    /// For drawing on another thread: the thread that opened the window calls LetGo(), and the one that draws from then on
    /// Take().
    void LetGo() const;
    void Take() const;

    void KeepPlace() const;   // the next window opens where this one is, as large
    void TellScreen() const;  // the window's size and its display's refresh rate

    /// Hands the player's touches and keys to the input, and what happened to the window to the application.
    void Poll(Application&);

    unsigned GetFrame() const { return frame; }  // the OpenGL framebuffer
    /// True without a graphics card: then the buffer surely holds what was last drawn into it. A card's driver may lose it, as when the user
    /// turns to a text console, and draws everything in no time.
    bool KeepsPicture() const { return keepsPicture; }
    /// Binds the buffer, in the size of Screen. Clears a part of it, and lets only that be drawn: left, low, right, high.
    void BeginPicture(const Vector4& part);
    void ShowPicture();   // copies the buffer to the window, if there is one, in time with its display
    void Save(const std::filesystem::path& png) const;  // throws if the file can't be written

private:
    Vector2Int GetPixels() const;  // the size in which the window is drawn
    void ShowTitle(SDL_Surface*, Vector2Int size);
    void Swap();
    void FitBuffer();
    void FollowSight(Application&);

    SDL_Window* window = nullptr;
    void* context = nullptr;
    bool isVisible, isShown = false, isHidden = false, hasFocus = true;
    bool keepsPicture = false;
    bool missesPress = false;  // SDL won't tell of the mouse button's next press, only of its end
    Rhythm rhythm;
    Vector2Int bufferSize{0};
    unsigned frame = 0, color = 0;
};
