// Where a game is seen and heard: in a window, in pictures, in a recording, or nowhere.
#pragma once
#include "engine/view/View.h"
#include "engine/view/Window.h"
#include <future>

class Application;
struct Options;

class Stage {
public:
    explicit Stage(const Options&);

    /// Graphics drivers take as long to begin as the game does: the window opens on a thread of its own.
    static std::future<std::unique_ptr<Stage>> Open(const Options&);
    static void PlayInWindow(Application&, std::future<std::unique_ptr<Stage>> opening, const Options&);
    static void PlayUnseen(Application&, const Options&);

private:
    void Film(Application&, const Options&);

    Window window;
    View view{window};
};
