// Where the picture is drawn: a window, or only a place in memory when there is no display or nobody looks. Everything is
// drawn into a buffer of its own and then copied to the window, so that a screenshot is the same everywhere.
#pragma once
#include "engine/object/Math.h"
#include "engine/view/Rhythm.h"
#include <filesystem>

class Application;
struct SDL_Surface;
struct SDL_Window;

class Window {
public:
    Window(Vector2Int size, bool isVisible);
    ~Window();
    Window(const Window&) = delete;

    /// Whoever opened it lets it go, and the thread that takes it draws from then on.
    void LetGo() const;
    void Take() const;

    /// Hands the player's touches and keys to the input, and what happened to the window to the application.
    void Poll(Application&);

    unsigned GetFrame() const { return frame; }  // OpenGL's name of the buffer
    void BeginPicture();  // binds the buffer, in the screen's size
    void ShowPicture();   // copies it to the window, in time with its display where there is one
    void Save(const std::filesystem::path& png) const;  // throws when it can't be written

private:
    void ShowTitle(SDL_Surface*, Vector2Int size);
    void CopyToWindow(Vector2Int size, bool isUpsideDown);
    void Swap();
    void FitBuffer();
    void FindRefreshRate() const;

    SDL_Window* window = nullptr;
    void* context = nullptr;
    bool isVisible, isShown = false, hasFocus = true;
    Rhythm rhythm;
    Vector2Int bufferSize{0};
    unsigned frame = 0, color = 0;
};
