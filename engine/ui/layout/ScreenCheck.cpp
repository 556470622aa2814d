/*
 * Builds templates in the world one at a time, measures their labels and buttons, and tears them
 * down again. Run sets the small window; the check of a template goes through the languages there
 * before it turns to the wide window. Window size and language are shared with the rest of the
 * program, so both are put back after use. Findings gather in a sorted set, where a repeated
 * message counts once.
 */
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

// Goes by dynamic_cast, so derived classes count as well. A component that derives from none of
// these is destroyed before the screen wakes up.
static bool BelongsToInterface(Component& one) {
    return dynamic_cast<Element*>(&one) || dynamic_cast<Graphic*>(&one) || dynamic_cast<Canvas*>(&one) || dynamic_cast<Button*>(&one) ||
           dynamic_cast<ScrollView*>(&one) || dynamic_cast<Toggle*>(&one);
}

/// Removes all components but the interface's own: others would look for a running game when they wake up.
static void KeepInterface(SceneObject& object) {
    // A copy that shares ownership: Destroy may change the object's own list during the loop, and
    // each component must live until its turn.
    std::vector<std::shared_ptr<Component>> all(object.GetComponents().begin(), object.GetComponents().end());
    for (auto& component : all)
        if (!BelongsToInterface(*component)) Destroy(*component);
    for (auto& child : object.GetChildren()) KeepInterface(*child);
}

/// Activates all layers, so that popups, which are hidden at first, are checked, too.
static void ShowLayers(SceneObject& object) {
    const Element* element = Element::Of(object);
    // An object without an element counts as layered, so its children are shown too. Under any
    // other arrangement children keep the state they were built with, but the walk still goes on
    // below them.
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
        // The message names the language, so a label that fails in three languages gives three
        // findings.
        for (Label* label : labels) Check(*label, screen, Texts::codes[i]);
        for (Button* button : buttons) Check(*button, screen);
    }
    texts.SetLanguage(before);
    if (!buttons.empty()) Statics<Screen>().SetSize(wideWindow);
    for (Button* button : buttons) Check(*button, screen);
    // Run sets the small window only once, so it has to be in force again for the next template.
    Statics<Screen>().SetSize(smallWindow);
    for (SceneObject* root : roots) Destroy(*root);
    TheWorld().BuryDead();
}

/// File and line where the screen's template says the word, or where the template begins.
static std::string FindLine(const Template& screen, std::string_view word) {
    const JsonValue* said = word.empty() ? nullptr : FindWord(screen.GetNode(), word);
    return screen.GetDocument().Where(said ? *said : screen.GetNode());
}

void ScreenCheck::Check(const Label& label, const Template& screen, std::string_view language) {
    constexpr float tolerance = 6;  // units that a text may stick out, since rims are soft
    const Element& element = label.GetElement();
    auto report = [&](std::string_view what) {
        std::string where = Statics<Texts>().Where(label.GetWritten()), line = FindLine(screen, label.GetWritten());
        if (!where.empty()) where = ": " + where;
        found.insert(fmt::format("{}: {}, {}: \"{}\" {}{}", line, screen.name, language, label.GetText(), what, where));
    };
    if (label.IsCut()) return report("is too long for its place: shorten it, or give it more lines");
    if (label.GetLines().lines.empty()) return;
    // The nearest surface above the label is what it must stay on. A scroll view without a surface
    // ends the search and the check, as its content may be larger than itself.
    const Element* ground = element.GetParent();
    while (ground && !ground->GetSurface() && !ground->GetObject().Get<ScrollView>()) ground = ground->GetParent();
    if (!ground || !ground->GetSurface()) return;
    Rect room = ground->GetRect(), own = element.GetRect();
    // The tolerance is in units, the rectangles in pixels. At half a pixel per unit the slack is
    // 3: on a surface that begins at 100, a label may begin at 98, but not at 97.
    float slack = tolerance * element.GetPixelsPerUnit();
    bool isWithin = own.x > room.x - slack && own.x + own.width < room.x + room.width + slack && own.y > room.y - slack &&
                    own.y + own.height < room.y + room.height + slack;
    if (!isWithin) report("leaves what it stands on");
}

/// Reports a button that takes no taps, or of which too little is on the screen and can't be scrolled there.
void ScreenCheck::Check(const Button& button, const Template& screen) {
    const Element* reached = button.Get<Element>();
    auto report = [&](const std::string& what) {
        auto& object = button.GetObject();
        // Neither language nor window is named here, so the same button failing again adds
        // nothing.
        found.insert(fmt::format("{}: {}: no finger gets at {}{}", FindLine(screen, object.name), screen.name, object.Describe(), what));
    };
    if (!Pointer::FindHit(*button.Get<Element>(), reached->GetMiddle())) return report(", which catches no taps");
    if (Canvas* canvas = reached->GetCanvas(); canvas && canvas->IsInWorld()) return;
    // Goes on to the outermost scroll view: what lies inside can be scrolled into sight, so it is
    // the view itself that must be on the screen.
    for (const Element* above = reached; above; above = above->GetParent())
        if (above->GetObject().Get<ScrollView>()) reached = above;
    Rect rect = reached->GetRect();
    Vector2Int window = Statics<Screen>().size;
    // The overlap of button and window, negative if they don't meet. With 200 pixels of width in a
    // window of 720, a button at 580 shows 140 and passes; at 620 it shows 100, less than 60
    // percent, and is reported.
    float seenWidth = std::min(rect.x + rect.width, float(window.x)) - std::max(rect.x, 0.f);
    float seenHeight = std::min(rect.y + rect.height, float(window.y)) - std::max(rect.y, 0.f);
    if (seenWidth < rect.width * 0.6f || seenHeight < rect.height * 0.6f)
        report(fmt::format(" in a window of {} x {}", window.x, window.y));
}
