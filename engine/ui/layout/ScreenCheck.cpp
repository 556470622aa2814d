#include "engine/ui/layout/ScreenCheck.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/Screen.h"
#include <fmt/format.h>

static constexpr Vector2Int smallWindow{720, 1480}, wideWindow{2000, 900};

std::vector<std::string> ScreenCheck::Run() {
    Vector2Int before = Statics<Screen>().size;
    Statics<Screen>().SetSize(smallWindow);
    for (Template* one : Statics<Content>().All<Template>())
        if (!IsForOthers(*one)) Check(*one);
    Statics<Screen>().SetSize(before);
    return {found.begin(), found.end()};
}

static bool BelongsToInterface(Component& one) {
    return dynamic_cast<Element*>(&one) || dynamic_cast<Graphic*>(&one) || dynamic_cast<Canvas*>(&one) || dynamic_cast<Button*>(&one) ||
           dynamic_cast<ScrollView*>(&one) || dynamic_cast<Toggle*>(&one);
}

/// Nothing else may wake: it would look for a game that does not run.
static void KeepInterface(SceneObject& object) {
    std::vector<std::shared_ptr<Component>> all(object.GetComponents().begin(), object.GetComponents().end());
    for (auto& component : all)
        if (!BelongsToInterface(*component)) Destroy(*component);
    for (auto& child : object.GetChildren()) KeepInterface(*child);
}

/// What waits on a layer of its own for its moment, such as a popup, is looked at, too.
static void ShowLayers(SceneObject& object) {
    const Element* element = Element::Of(object);
    bool hasLayers = !element || element->GetArrangement() == Arrangement::Layers;
    for (auto& child : object.GetChildren()) {
        if (hasLayers) child->SetActive(true);
        ShowLayers(*child);
    }
}

template <class T>
static std::vector<T*> Find(const std::vector<SceneObject*>& roots) {
    std::vector<T*> found;
    for (SceneObject* root : roots)
        for (T* one : root->GetAllInChildren<T>()) found.push_back(one);
    return found;
}

void ScreenCheck::Check(const Template& screen) {
    std::vector<SceneObject*> roots = screen.BuildRootsAsleep();
    for (SceneObject* root : roots) KeepInterface(*root);
    TheWorld().Wake(roots);
    for (SceneObject* root : roots) {
        root->SetActive(true);
        ShowLayers(*root);
    }
    auto labels = Find<Label>(roots);
    auto buttons = Find<Button>(roots);
    auto& texts = Statics<Texts>();
    Language before = texts.GetLanguage();
    for (std::size_t i = 0; !labels.empty() && i < Texts::languageCount; ++i) {
        texts.SetLanguage(Language(i));
        for (Label* label : labels) Check(*label, screen, Texts::codes[i]);
        for (Button* button : buttons) Check(*button, screen);
    }
    texts.SetLanguage(before);
    if (!buttons.empty()) Statics<Screen>().SetSize(wideWindow);
    for (Button* button : buttons) Check(*button, screen);
    Statics<Screen>().SetSize(smallWindow);
    for (SceneObject* root : roots) Destroy(*root);
    TheWorld().BuryDead();
}

/// The line of the screen that says such a word, or where the screen begins.
static std::string FindLine(const Template& screen, std::string_view word) {
    const JsonValue* said = word.empty() ? nullptr : FindWord(screen.GetNode(), word);
    return screen.GetDocument().Where(said ? *said : screen.GetNode());
}

void ScreenCheck::Check(const Label& label, const Template& screen, std::string_view language) {
    constexpr float tolerance = 6;  // units: rims are soft
    const Element& element = label.GetElement();
    auto report = [&](std::string_view what) {
        std::string where = Statics<Texts>().Where(label.GetWritten()), line = FindLine(screen, label.GetWritten());
        if (!where.empty()) where = ": " + where;
        found.insert(fmt::format("{}: {}, {}: \"{}\" {}{}", line, screen.name, language, label.GetText(), what, where));
    };
    if (label.IsCut()) return report("is too long for its place: shorten it, or give it more lines");
    if (label.GetLines().lines.empty()) return;
    const Element* ground = element.GetParent();
    while (ground && !ground->GetSurface() && !ground->GetObject().Get<ScrollView>()) ground = ground->GetParent();
    if (!ground || !ground->GetSurface()) return;
    Rect room = ground->GetRect(), own = element.GetRect();
    float slack = tolerance * element.GetPixelsPerUnit();
    bool isWithin = own.x > room.x - slack && own.x + own.width < room.x + room.width + slack && own.y > room.y - slack &&
                    own.y + own.height < room.y + room.height + slack;
    if (!isWithin) report("leaves what it stands on");
}

/// Most of it is on the screen, or can be scrolled there.
void ScreenCheck::Check(const Button& button, const Template& screen) {
    const Element* reached = button.Get<Element>();
    auto report = [&](const std::string& what) {
        auto& object = button.GetObject();
        found.insert(fmt::format("{}: {}: no finger gets at {}{}", FindLine(screen, object.name), screen.name, object.Describe(), what));
    };
    if (!Pointer::FindHit(*button.Get<Element>(), reached->GetMiddle())) return report(", which catches no taps");
    if (Canvas* canvas = reached->GetCanvas(); canvas && canvas->IsInWorld()) return;
    for (const Element* above = reached; above; above = above->GetParent())
        if (above->GetObject().Get<ScrollView>()) reached = above;
    Rect rect = reached->GetRect();
    Vector2Int window = Statics<Screen>().size;
    float seenWidth = std::min(rect.x + rect.width, float(window.x)) - std::max(rect.x, 0.f);
    float seenHeight = std::min(rect.y + rect.height, float(window.y)) - std::max(rect.y, 0.f);
    if (seenWidth < rect.width * 0.6f || seenHeight < rect.height * 0.6f)
        report(fmt::format(" in a window of {} x {}", window.x, window.y));
}
