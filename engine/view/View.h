// Draws what the game shows, last of all in a frame. Headless there is no view, and nothing misses it.
#pragma once
#include "engine/view/Window.h"
#include <memory>

class WorldRenderer;
class InterfaceRenderer;

class View {
public:
    explicit View(Window&);  // asks for nothing of the game: it may not run yet
    ~View();
    void Draw();

    static View* Get();      // none when nobody looks
    static void Set(View*);  // the program opens one

private:
    Window& window;
    std::unique_ptr<WorldRenderer> world;
    std::unique_ptr<InterfaceRenderer> interface;  // over it
};
