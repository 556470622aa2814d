// The developers' commands, which change a running game: --command "5 load_level 30, 6 fire_perk Napalm", or by hand in the
// console. With --developer, ten swipes of one finger to and fro open it, the first one to the left. Players never reach it.
#pragma once
#include "engine/object/Component.h"
#include <vector>

class AllCommands : public Component {
public:
    struct Command {
        std::string name, about;
    };
    static std::vector<Command> GetAll();
    static void Run(const std::string& text);  // throws if the command or its value is wrong
    static void PerformAction();               // shows the console

    // The swipes that open the console. Positions are window pixels. A finger that strays too far up or down ends the gesture.
    void StartGestureDetection(Vector2 start);
    void ContinueGestureDetection(Vector2 current);
    void ResetGestureDetection();

protected:
    void OnFrame() override;

private:
    Vector2 startPosition{0};
    bool isDetectingGesture = false, stopDetecting = false;
    bool isLeft = false;  // the last swipe went to the left, so the next one has to go to the right
    int strokes = 0;
};
