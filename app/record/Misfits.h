// Reports texts that don't fit while the game is played, each once, in the present language: --misfits. A text may be cut, shrunk
// by more than a fifth, stick out of its surface or the window, or lie over another one.
//   misfit: 31 s, Hud/Quest/Title is cut: "Откроется на уровне 12"
// --check-content only sees texts as they are written in content; this also sees what code fills in.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Math.h"
#include "engine/time/Interval.h"
#include <set>
#include <string>
#include <vector>

class Label;

class Misfits : public Component {
public:
    static void Begin();
    FIELDS(Misfits, Component)

protected:
    void OnAfterFrame() override;

private:
    struct Shown {
        Ref<Label> label;
        Rect letters;  // window pixels
        bool operator==(const Shown&) const = default;
    };
    void Judge(const Shown&);
    void Compare(const Shown&, const Shown&);
    void Tell(const Shown&, const std::string& fault);

    std::vector<Shown> before;
    std::set<std::string> told;
    Interval look{0.5f};
};
