#include "app/Autoplay.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/view/Screen.h"

void Autoplay::Begin() {
    SceneObject& player = TheWorld().Create("Autoplay");
    TheWorld().Keep(player);
    player.Add<Autoplay>();
}

/// The first of these that is there and can be pressed. Of equal ones he takes them in turns.
Button* Autoplay::FindWanted() const {
    static const std::vector<std::vector<std::string_view>> wishes = {
        {"NextLevel", "TryAgain"}, {"BuyAttack", "BuyHealth", "BuyIncome"}};
    std::vector<Button*> all = TheWorld().FindAll<Button>();
    for (auto& wish : wishes) {
        std::size_t first = std::size_t(Time::Frame() / 9);
        for (std::size_t i = 0; i < wish.size(); ++i)
            for (Button* button : all)
                if (button->GetName() == wish[(first + i) % wish.size()] && button->IsInteractable()) return button;
    }
    return nullptr;
}

void Autoplay::OnFrame() {
    untilTap -= Time::UnscaledDelta();
    if (untilTap > 0) return;
    untilTap = 0.3f;
    Vector2 screen = Screen::GetSize();
    Button* wanted = FindWanted();
    Input& input = Statics<Input>();
    input.Tap(wanted ? wanted->Get<Element>()->GetMiddle() : screen * Vector2(0.5f, 0.6f));
}
