/*
 * Names the touchable buttons for failure messages, and removes tutorials from the running game.
 */
#include "tests/Finger.h"
#include "game/tutorial/manager/SubTutorialManager.h"
#include <set>
#include <fmt/ranges.h>

std::string Finger::ListButtons() {
    std::set<std::string> names;
    for (Button* button : TheWorld().FindAll<Button>([](Button& one) { return Hand::FindPlace(one.GetObject()).has_value(); })) {
        const SceneObject* around = button->GetObject().GetParent();
        // A button called just "Button" is listed by its parent's name. The set sorts the names
        // and drops duplicates.
        names.insert(button->GetName() == "Button" && around ? around->name : std::string(button->GetName()));
    }
    return fmt::format("{}", fmt::join(names, ", "));
}

void Finger::SkipTutorials() {
    if (LevelBreak::HasInstance()) LevelBreak::Instance()->SetEnabled(false);
    Statics<Content>().Find<SharedVoidEvent>("PauseTutorial")->Raise();
    for (auto* lesson : TheWorld().FindAll<SubTutorialManager>()) TheWorld().Destroy(lesson->GetObject());
}
