// Draws the world and the interface over it into a Window, at the end of each frame. In a headless game there is no View.
#pragma once
#include "engine/view/Window.h"
#include <memory>

class WorldRenderer;
class InterfaceRenderer;

class View {
public:
    explicit View(Window&);  // may be made before the game runs, so it must not ask the game for anything
    ~View();
    void Draw();

    static View* Get();      // null if nothing is drawn
    static void Set(View*);  // called by main()

private:
    void Tidy();
    bool IsBack();

    Window& window;
    std::unique_ptr<WorldRenderer> world;
    std::unique_ptr<InterfaceRenderer> interface;  // drawn over the world
    int shown = 0;        // the number of the world's picture in the window, 0 for none
    double lastTidy = 0;  // Time::Unscaled()
    double lastPicture = 0;  // Time::SinceStart()
};
