/*
 * Boils the state of the world down to six numbers and prints them as one line for each second of
 * unscaled time. Each Of function walks one kind of object or record, feeds what it finds into its
 * own Digest and returns the folded sum. Digest adds up one hash for each call of Add, so the
 * order of objects falls out while the order of values within a call counts. What may differ
 * between two equal games, the player's id above all, has to be kept out before it reaches Add.
 */
#include "app/record/Looks.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/data/Content.h"
#include "engine/effect/EffectRun.h"
#include "engine/effect/LineEffect.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/services/Haptics.h"
#include "engine/services/Reports.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/world/WorldBar.h"
#include "engine/ui/world/WorldLabel.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/core/RunBoard.h"
#include "game/save/KV_SaveGroup.h"
#include <cstdio>
#include <functional>
#include <ranges>
#include <string_view>

namespace {
// An order-free checksum. Each call of Add makes one hash, and the hashes are summed rather than
// combined by xor, so two identical objects count twice instead of cancelling out.
class Digest {
public:
    /// Adds values to the sum, in any order. An object counts by its scale, not by its name.
    template <class... Values>
    void Add(const SceneObject& object, const Values&... values) { Add(object.GetLocalScale(), values...); }
    // Values that belong together must go into one call. Two calls (a, 1) and (b, 2) give another
    // sum than (a, 2) and (b, 1), but swapping the two calls changes nothing.
    template <class... Values>
    void Add(const Values&... values) {
        std::size_t one = 0;
        // Text is hashed by its letters, anything else by its raw bytes. A type that holds a
        // pointer would therefore add an address, which differs from run to run, and not what it
        // points to.
        auto mix = [&](const auto& value) {
            if constexpr (std::is_convertible_v<decltype(value), std::string_view>) one = one * 0x9e3779b97f4a7c15u + std::hash<std::string_view>()(value);
            else one = one * 0x9e3779b97f4a7c15u + std::hash<std::string_view>()({reinterpret_cast<const char*>(&value), sizeof(value)});
        };
        (mix(values), ...);
        // The shift lets the upper bits of the hash influence the lower ones before it joins the
        // sum. Unsigned overflow just wraps around.
        sum += one ^ (one >> 31);
    }
    // Folds the upper 32 bits into the lower ones, so that a change in either half can show. A
    // digest that got nothing gives 0.
    unsigned Get() const { return unsigned(sum ^ (sum >> 32)); }

private:
    std::size_t sum = 0;
};

// Does the work inside the callback and drops the result of FindAll; the callback answers false
// for each object.
template <class T, class Does>
void Each(Does does) {
    TheWorld().FindAll<T>([&](T& one) { does(one); return false; });
}

unsigned OfFigures() {
    Digest all;
    if (auto* camera = Camera::GetMain()) all.Add(camera->GetObject(), camera->GetObject().GetPosition(), camera->GetObject().GetTurn());
    Each<FigureModel>([&](FigureModel& one) {
        auto& paint = one.GetPaint();
        // The pose is viewed as bytes, then passed as a string_view, so that the joints' contents
        // are hashed and not the address and length of the span.
        auto pose = std::as_bytes(one.GetPose());
        all.Add(one.GetObject(), one.GetObject().GetPosition(), one.GetObject().GetTurn(), one.figure.text, one.GetDrawnLook(), paint.numbers, paint.shades,
                std::string_view(reinterpret_cast<const char*>(pose.data()), pose.size()));
        // Each held thing is a call of its own, so the order in the list doesn't matter; the joint
        // tells which place it is held at.
        for (auto& held : one.GetHeld()) all.Add(one.GetObject(), held.joint, held.figure->name);
    });
    Each<Animator>([&](Animator& one) { all.Add(one.GetObject(), one.GetState().hash, one.GetState().normalizedTime, one.speed); });
    return all.Get();
}

/// Leaves out the places that the layout computes, since a headless game doesn't need them, and the player's id, which no seed
/// decides.
unsigned OfScreens() {
    Digest all;
    // A label counts as the player's id only if its whole text equals these first eight
    // characters. Its element still goes into the sum, only text and color are left out.
    std::string playersId = TheRun().playerId->GetValue().substr(0, 8);
    Each<Element>([&](Element& one) {
        if (!one.IsOnScreen()) return;
        // The sibling index brings the order among siblings into the sum, which adding alone would
        // lose.
        all.Add(one.GetObject(), one.GetObject().GetSiblingIndex(), one.GetAnchoredPosition(), one.GetAlpha(), one.GetSurface().name);
        if (auto* label = one.Get<Label>(); label && label->GetText() != playersId) all.Add(one.GetObject(), label->GetText(), label->GetColor());
        if (auto* picture = one.Get<Picture>()) all.Add(one.GetObject(), picture->GetDrawing(), picture->GetFill(), picture->GetColor());
    });
    Each<WorldLabel>([&](WorldLabel& one) { all.Add(one.GetObject(), one.GetObject().GetPosition(), one.text, one.color, one.size); });
    Each<WorldBar>([&](WorldBar& one) { all.Add(one.GetObject(), one.GetObject().GetPosition(), one.share, one.trailing, one.shield, one.alpha); });
    return all.Get();
}

unsigned OfEffects() {
    Digest all;
    Each<ParticleEffect>([&](ParticleEffect& one) {
        if (one.IsPlaying() && one.effect) all.Add(one.GetObject(), one.GetObject().GetPosition(), one.effect->name, one.effectSize, one.effectColor);
    });
    // Each point is added by itself with the width and color of its line, so a line without points
    // adds nothing and the order of the points doesn't count.
    Each<LineEffect>([&](LineEffect& one) {
        for (Vector3 point : one.points) all.Add(one.GetObject(), point, one.width, one.lineColor);
    });
    all.Add(CountEffects(), Surroundings::Get().saturation);  // also counts effects that were over within the second
    return all.Get();
}

unsigned OfSounds() {
    Digest all;
    Each<AudioSource>([&](AudioSource& one) {
        // The run is added for silent sources too. A sound that starts and ends between two looks
        // still changes the number that way.
        all.Add(one.GetObject(), one.GetRun());
        if (one.IsPlaying() && one.clip) all.Add(one.GetObject(), one.clip->name, one.GetTime(), one.volume, one.pitch);
    });
    all.Add(Statics<Haptics>().GetCount());
    return all.Get();
}

/// Removes the player's id, which differs between games with the same seed.
std::string WithoutId(std::string text) {
    const std::string id = TheRun().playerId->GetValue();
    // An empty id must not enter the loop: find would return 0 each time, erase would remove
    // nothing, and the loop would never end.
    for (std::size_t at; !id.empty() && (at = text.find(id)) != text.npos;) text.erase(at, id.size());
    return text;
}

/// The progress that would be saved if the game ended now.
unsigned OfProgress() {
    Digest all;
    for (auto* group : Statics<Content>().All<KV_SaveGroup>())
        if (group->Loaded()) all.Add(group->GroupName, WithoutId(group->Data().Write()));
    return all.Get();
}

/// The latest 30 reports: a second has no more.
unsigned OfReports() {
    Digest all;
    // Takes fewer if there are fewer. Reports of earlier seconds are counted again while they are
    // among the latest 30, so one differing report can show in several lines.
    for (auto& report : Reports::GetAll() | std::views::reverse | std::views::take(30))
        all.Add(report.to, report.name, WithoutId(Reports::ToText(report.values)));
    return all.Get();
}
}  // namespace

void Looks::Begin() {
    SceneObject& object = TheWorld().Create("Looks");
    TheWorld().Keep(object);
    object.Add<Looks>();
}

void Looks::OnAfterFrame() {
    // Prints at most one line a frame and counts up by one. If a frame jumps from 4.9 to 7.2 s,
    // the lines for 5, 6 and 7 come in three successive frames, so no number is skipped.
    if (Time::Unscaled() < nextSecond) return;
    std::printf("looks: %d figures=%x screens=%x effects=%x sounds=%x progress=%x reports=%x\n", nextSecond++,
                OfFigures(), OfScreens(), OfEffects(), OfSounds(), OfProgress(), OfReports());
}
