#include "engine/view/View.h"
#include "engine/object/Statics.h"

namespace {
struct CurrentView {
    View* view = nullptr;
};
}  // namespace

View* View::Get() { return Statics<CurrentView>().view; }
void View::Set(View* view) { Statics<CurrentView>().view = view; }

void View::Draw() {
    window.BeginPicture();
    // First the world, then the screens over it.
    window.ShowPicture();
}
