/*
 * Reads pairs of a time and a button's name, and taps the middle of that button when the time has
 * come, at most one in each frame.
 */
#include "app/Presses.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "engine/ui/Button.h"
#include <sstream>

void Presses::Begin(const std::string& text) {
    SceneObject& object = TheWorld().Create("Presses");
    TheWorld().Keep(object);
    auto& plan = object.Add<Presses>().plan;
    std::istringstream words(text);
    for (std::string item; std::getline(words, item, ',');) {
        std::istringstream parts(item);
        Press press;
        // The name ends at the next space, so it is a single word.
        parts >> press.at >> press.name;
        // In front, so that the first press written is the first taken from the end.
        plan.insert(plan.begin(), press);
    }
}

void Presses::OnFrame() {
    if (plan.empty() || Time::Unscaled() < plan.back().at) return;
    Press press = plan.back();
    plan.pop_back();
    // The first button of that name is tapped, and the return skips the error below.
    for (Button* button : TheWorld().FindAll<Button>())
        if (button->GetName() == press.name) return Statics<Input>().Tap(button->Get<Element>()->GetMiddle());
    Log::Error("[Presses] there is no button {} at {} s", press.name, press.at);
}
