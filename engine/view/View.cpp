#include "engine/view/View.h"
#include "engine/object/Statics.h"
#include "engine/time/Time.h"
#include "engine/ui/draw/InterfaceRenderer.h"
#include "engine/view/Screen.h"
#include "engine/view/draw/WorldRenderer.h"
#include <malloc.h>

namespace {
struct CurrentView {
    View* view = nullptr;
};
}  // namespace

View::View(Window& window) : window(window), world(std::make_unique<WorldRenderer>()), interface(std::make_unique<InterfaceRenderer>()) {}
View::~View() = default;

View* View::Get() { return Statics<CurrentView>().view; }
void View::Set(View* view) { Statics<CurrentView>().view = view; }

/// Every few minutes, while a page covers the world and nothing moves that could judder: drops what is no longer needed, and gives the holes
/// that it and all other drawing leave in the heap back to the system.
void View::Tidy() {
    constexpr double pause = 180;
    if (Time::Unscaled() < lastTidy + pause) return;
    lastTidy = Time::Unscaled();
    world->Tidy(false);
    malloc_trim(0);
}

/// True if there was no picture for seconds: the computer may have slept, and its graphics card may have lost what it had drawn.
bool View::IsBack() {
    constexpr double pause = 5;
    const double now = Time::SinceStart();
    return now > std::exchange(lastPicture, now) + pause;
}

/// Where the window keeps the last picture, draws only what has changed since.
void View::Draw() {
    Vector2Int size = Statics<Screen>().size;
    const bool isBack = IsBack();
    if (isBack) world->Forget();
    interface->Gather(size);
    if (world->DrawPictures()) interface->Gather(size);  // again, with the new ones: no element is ever seen without its picture
    int seen = interface->GetHidden() < size.y ? world->Draw(size, interface->GetHidden()) : 0;
    if (!seen) Tidy();
    Vector4 change = interface->FindChange(std::exchange(shown, seen) != seen);
    if (isBack || !window.KeepsPicture()) change = {0, 0, size};
    if (change.z > 0) {
        window.BeginPicture(change);  // not before the world is drawn elsewhere: without a graphics card the clear would cost extra
        if (seen) world->Show(window.GetFrame(), size, interface->GetHidden());
        interface->Draw();
    }
    window.ShowPicture();
}
