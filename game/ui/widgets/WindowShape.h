// Adapts a screen to a wide window, which has room at its sides and shows everything smaller: data says what moves there, and which
// elements are drawn larger, about their pivots. What `onWide` changes, `onTall` must set back. Larger elements take no more room than
// before. A page that only needs two columns has the word "halves" instead.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class WindowShape : public Component {
public:
    static constexpr float usuallyWideFrom = 1.2f;  // the window's width divided by its height
    float wideFrom = usuallyWideFrom;
    CallList<> onWide, onTall;
    std::vector<Ref<SceneObject>> larger;
    float scale = 1.4f;

    FIELDS(WindowShape, Component, wideFrom, onWide, onTall, larger, scale)

protected:
    void OnFirstFrame() override;

private:
    void Check();
    bool isWide = false;
};
