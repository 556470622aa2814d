// Runs a game in a window with sound, or headless, with a screenshot or a recording if the options ask for one.
#pragma once
#include "engine/view/View.h"
#include "engine/view/Window.h"
#include <future>

class Application;
struct Options;

class Stage {
public:
    explicit Stage(const Options&);
    ~Stage() { window.Take(); }  // if the game's start has failed, no thread has the OpenGL context yet, and the View needs it to end

    /// Opens the window on another thread, since graphics drivers take as long to start as the game does.
    static std::future<std::unique_ptr<Stage>> Open(const Options&);
    static void PlayInWindow(Application&, std::future<std::unique_ptr<Stage>> opening, const Options&);
    static void PlayUnseen(Application&, const Options&);

private:
    void MeasureMemory(Application&, double seconds);
    void PlayToPicture(Application&, const Options&);
    void Film(Application&, const Options&);

    Window window;
    View view{window};
};
