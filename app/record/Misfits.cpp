#include "app/record/Misfits.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/motion/Skeleton.h"
#include "engine/view/Screen.h"
#include <cstdio>

static constexpr float lineHeight = 1.2f, leastSize = 0.8f, rim = 8;  // of the type size; of the wanted size; units of tolerance

/// Window pixels in a unit of the element, with the present scale of an animation.
static float GetScale(const Element& element) { return element.GetSize().x > 0 ? element.GetRect().width / element.GetSize().x : 0; }

/// Whether a text is there to be read. Faded and tiny ones are being animated, and those in the world move with their figure.
static bool IsRead(const Label& label) {
    const Element& element = label.GetElement();
    if (!label.IsActiveAndEnabled() || !element.IsOnScreen() || label.GetText().empty() || label.GetLines().lines.empty()) return false;
    if (auto* canvas = element.GetCanvas(); canvas && canvas->IsInWorld()) return false;
    float alpha = 1;
    for (const Element* one = &element; one; one = one->GetParent()) alpha *= one->GetAlpha();
    return alpha > 0.5f && GetScale(element) > element.GetPixelsPerUnit() / 2;
}

/// The rectangle of the letters, which is often smaller than the label.
static Rect GetLetters(const Label& label) {
    const Element& element = label.GetElement();
    const TextLines& text = label.GetLines();
    float widest = 0, pixels = text.size * GetScale(element);
    for (auto& line : text.lines) widest = std::max(widest, line.width * pixels);
    Rect room = element.GetRect();
    float height = float(text.lines.size()) * lineHeight * pixels;
    return {room.x + (room.width - widest) * element.GetAlign(), room.y + (room.height - height) / 2, widest, height};
}

static const Element* GetGround(const Element& element) {
    const Element* ground = element.GetParent();
    while (ground && !ground->GetSurface() && !ground->Get<ScrollView>()) ground = ground->GetParent();
    return ground;
}

static bool SticksOut(const Rect& letters, const Rect& ground, float by) {
    return letters.x < ground.x - by || letters.y < ground.y - by || letters.x + letters.width > ground.x + ground.width + by ||
           letters.y + letters.height > ground.y + ground.height + by;
}

/// The part of the lines that is really covered: letters reach neither the upper nor the lower end of a line.
static Rect GetInk(const Rect& letters) { return {letters.x + 2, letters.y + letters.height * 0.2f, letters.width - 4, letters.height * 0.6f}; }

void Misfits::Begin() {
    SceneObject& object = TheWorld().Create("Misfits");
    TheWorld().Keep(object);
    object.Add<Misfits>();
}

/// Checks texts that have stood still since the last look: others may be flying in over everything. Closed panels wait outside
/// the window.
void Misfits::OnAfterFrame() {
    if (!look.IsDue()) return;
    const Rect window{0, 0, Screen::GetSize().x, Screen::GetSize().y};
    std::vector<Shown> now, still;
    TheWorld().FindAll<Label>([&](Label& one) {
        if (IsRead(one)) now.push_back({&one, GetLetters(one)});
        return false;
    });
    for (auto& one : now) if (Contains(before, one) && one.letters.Overlaps(window)) still.push_back(one);
    for (std::size_t i = 0; i < still.size(); ++i) {
        Judge(still[i]);
        for (std::size_t j = 0; j < i; ++j) Compare(still[j], still[i]);
    }
    before = std::move(now);
}

void Misfits::Judge(const Shown& one) {
    const Element& element = one.label->GetElement();
    const TextLines& text = one.label->GetLines();
    const Element* ground = GetGround(element);
    bool isInList = one.label->GetObject().GetInParents<ScrollView>();
    if (text.isCut) Tell(one, "is cut");
    else if (text.size < one.label->GetFontSize() * leastSize) Tell(one, "has shrunk");
    bool hasGround = ground && ground->GetSurface();
    if (hasGround && SticksOut(one.letters, ground->GetRect(), rim * element.GetPixelsPerUnit()))
        Tell(one, "sticks out of " + ground->GetObject().name);
    if (!isInList && SticksOut(one.letters, {0, 0, Screen::GetSize().x, Screen::GetSize().y}, 0)) Tell(one, "leaves the window");
}

/// Reports texts that overlap. Not those of different canvases, as windows lie over each other, nor of different lists, whose
/// rows slide beneath the rim, nor of a Skeleton, which shows one of several forms.
void Misfits::Compare(const Shown& one, const Shown& other) {
    if (one.label->GetElement().GetCanvas() != other.label->GetElement().GetCanvas() || !GetInk(one.letters).Overlaps(GetInk(other.letters))) return;
    if (one.label->GetObject().GetInParents<ScrollView>() != other.label->GetObject().GetInParents<ScrollView>()) return;
    if (one.label->GetObject().GetInParents<Skeleton>()) return;
    Tell(other, "lies over " + one.label->GetObject().GetPath());
}

void Misfits::Tell(const Shown& one, const std::string& fault) {
    std::string what = one.label->GetObject().GetPath() + " " + fault;
    if (told.insert(what).second) std::printf("misfit: %.0f s, %s: \"%s\"\n", Time::Unscaled(), what.c_str(), one.label->GetText().c_str());
}
