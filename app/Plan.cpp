/*
 * Turns a comma-separated text into timed items, and hands at most one in each frame to `does`
 * once its time has come.
 */
#include "app/Plan.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include <sstream>

void Plan::Begin(const std::string& text, Does does) {
    SceneObject& object = TheWorld().Create("Plan");
    TheWorld().Keep(object);
    auto& plan = object.Add<Plan>();
    plan.does = std::move(does);
    std::istringstream list(text);
    for (std::string part; std::getline(list, part, ',');) {
        std::istringstream words(part);
        Item item;
        // The space after the number is skipped, and the rest stays whole: "5 load_level 30"
        // becomes 5 and "load_level 30".
        words >> item.at >> std::ws;
        std::getline(words, item.wanted);
        // Put in front, so that OnFrame can take the first from the end. Nothing is sorted: an
        // item waits for those written before it.
        plan.items.insert(plan.items.begin(), item);
    }
}

void Plan::OnFrame() {
    if (items.empty() || Time::Unscaled() < items.back().at) return;
    Item item = items.back();
    items.pop_back();
    if (!does(item.wanted)) Log::Error("[Plan] there is no \"{}\" at {} s", item.wanted, item.at);
}
