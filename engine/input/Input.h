// The player's touches and keys, frame by frame. The mouse counts as a finger. Tests and the scripted player send the
// same input that a window does.
#pragma once
#include "engine/object/Math.h"
#include <set>
#include <string>
#include <vector>

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int id = 0;
    Vector2 position{0}, delta{0};  // window pixels, from the lower left
    TouchPhase phase = TouchPhase::Began;
    int tapCount = 1;
};

class Input {
public:
    static constexpr int mouse = -1;

    // ---- read by the game; all of it is about the current frame
    static const std::vector<Touch>& GetTouches();  // in the order in which the fingers came down
    static bool IsHeld(std::string_view key);       // "Escape" is the back key, "Space", "A", "F1"
    static bool WasPressed(std::string_view key);
    static bool WasAnythingPressed();               // a key or a touch
    static bool IsInUse();                          // that, a finger rests on the screen, or the wheel turns
    static Vector2 GetPointer();                    // where the mouse is, or the last touch was
    static float GetWheel();
    static void SetMultiTouch(bool);                // off: only the first finger counts
    static void TakeKey(std::string_view);          // the caller has used the key: WasPressed() is false for all others

    // ---- sent by the window, tests and the scripted player; takes effect in the next frame
    void BeginTouch(int id, Vector2 at);
    void MoveTouch(int id, Vector2 at);
    void EndTouch(int id, Vector2 at);
    void CancelTouches();  // for when the window is hidden, since nobody tells then that a finger has left
    void MovePointer(Vector2 at);
    void Turn(float steps) { wheelToCome += steps; }
    void PressKey(std::string_view key);
    void ReleaseKey(std::string_view key);
    void Tap(Vector2 at);  // down in the next frame, up in the one after

    /// The application calls it at the beginning of each frame. If several frames make up a picture, a finger's way is spread over them.
    void BeginFrame(int framesToPicture = 1);

private:
    struct Sent {
        int id;
        Vector2 at;
        TouchPhase phase;
    };
    Touch* Find(int id);
    void TakeTouches(int framesToPicture);
    bool Begin(const Sent&);  // false if the touch is ignored
    void Move(const Sent&);

    std::vector<Sent> sent;
    std::vector<Touch> touches;
    std::vector<std::pair<std::string, bool>> sentKeys;
    std::set<std::string, std::less<>> held, pressed;
    Vector2 pointer{0}, lastTap{0};
    double lastTapTime = -10;
    int tapCount = 0;
    float wheel = 0, wheelToCome = 0;
    bool allowsSeveral = true;
};
