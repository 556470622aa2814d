#include "engine/ui/layout/ScreenCheck.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/draw/Drawings.h"
#include "engine/view/Screen.h"

std::vector<std::string> ScreenCheck::Run() {
    Vector2Int before = Statics<Screen>().size;
    Statics<Screen>().SetSize({720, 1480});
    for (const Sprite* sprite : Statics<Content>().All<Sprite>()) CheckDrawing(sprite->icon, sprite->Describe());
    for (Template* one : Statics<Content>().All<Template>()) Check(*one);
    Statics<Screen>().SetSize(before);
    return {found.begin(), found.end()};
}

void ScreenCheck::CheckDrawing(const std::string& name, const std::string& where) {
    auto& drawings = Statics<Drawings>();
    if (!name.empty() && drawings.Find(name).empty()) found.insert(fmt::format("{}: there is no drawing \"{}\"{}", where, name, drawings.Suggest(name)));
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

void ScreenCheck::Check(const Template& screen) {
    std::vector<SceneObject*> roots = screen.BuildRootsAsleep();
    for (SceneObject* root : roots) KeepInterface(*root);
    TheWorld().Wake(roots);
    for (SceneObject* root : roots) root->SetActive(true);
    std::vector<Label*> labels;
    for (SceneObject* root : roots)
        for (Label* label : root->GetAllInChildren<Label>()) labels.push_back(label);
    for (SceneObject* root : roots)
        for (Picture* picture : root->GetAllInChildren<Picture>()) CheckDrawing(picture->GetDrawing(), screen.name);
    auto& texts = Statics<Texts>();
    Language before = texts.GetLanguage();
    for (std::size_t i = 0; !labels.empty() && i < Texts::languageCount; ++i) {
        texts.SetLanguage(Language(i));
        for (Label* label : labels) Check(*label, screen.name, Texts::codes[i]);
    }
    texts.SetLanguage(before);
    for (SceneObject* root : roots) Destroy(*root);
    TheWorld().BuryDead();
}

/// "camp.Hire" on the screen is a key without a text.
static bool LooksLikeKey(std::string_view text) {
    std::size_t dot = text.find('.');
    auto isLetter = [](char c) { return std::isalpha(static_cast<unsigned char>(c)) || c == '.' || c == '_'; };
    return dot != text.npos && dot > 0 && dot + 1 < text.size() && std::ranges::all_of(text, isLetter) && std::isupper(static_cast<unsigned char>(text[dot + 1]));
}

void ScreenCheck::Check(const Label& label, const std::string& screen, std::string_view language) {
    constexpr float tolerance = 6;  // units: rims are soft
    const Element& element = label.GetElement();
    auto report = [&](std::string_view what) {
        found.insert(fmt::format("{}, {}: \"{}\" {}", screen, language, label.GetText(), what));
    };
    if (LooksLikeKey(label.GetText())) return void(found.insert(fmt::format("{}: there is no text \"{}\"{}", screen, label.GetText(), Statics<Texts>().Suggest(label.GetText()))));
    if (label.IsCut()) return report("is too long for its place: shorten it, or give it more lines");
    if (label.GetLines().lines.empty()) return;
    const Element* ground = element.GetParent();
    while (ground && !ground->GetSurface()) ground = ground->GetParent();
    if (!ground) return;
    Rect room = ground->GetRect(), own = element.GetRect();
    float slack = tolerance * element.GetPixelsPerUnit();
    bool isWithin = own.x > room.x - slack && own.x + own.width < room.x + room.width + slack && own.y > room.y - slack &&
                    own.y + own.height < room.y + room.height + slack;
    if (!isWithin) report("leaves what it stands on");
}
