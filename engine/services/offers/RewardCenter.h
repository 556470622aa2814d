// The offers' reward centre: a button that floats over the game, and a screen that shows what the offers have brought so far.
#pragma once
#include "engine/object/Math.h"
#include "engine/object/Ref.h"
#include "engine/time/Routine.h"

class SceneObject;

/// Statics<RewardCenter>()
class RewardCenter {
public:
    bool isForceHidden = false;
    int fetchInterval = 0;  // seconds between two requests of an outside service; the stand-in doesn't need it

    Task<> Initialize();
    bool IsDataReady() const { return isReady; }

    bool IsButtonVisible() const { return isButtonVisible && !isForceHidden; }
    void ShowButton(Vector2 shareOfScreen, int sortOrder);
    void HideButton() { isButtonVisible = false; }
    Vector2 GetButtonPlace() const { return place; }  // its lower left corner
    int GetButtonOrder() const { return order; }

    bool IsScreenOpen() const { return isScreenOpen; }
    void SetScreenOpen(bool to) { isScreenOpen = to; }

    /// The object of its view, in whose name the game pauses while the screen is open. Empty until the button was first shown.
    Ref<SceneObject> GetObject() const { return view; }

private:
    bool isReady = false, isButtonVisible = false, isScreenOpen = false;
    Vector2 place{0};
    int order = 0;
    Ref<SceneObject> view;
};
