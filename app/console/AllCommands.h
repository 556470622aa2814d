// What developers may do to a running game: --command "5 load_level 30, 6 fire_perk Napalm", or by hand in the console that
// ten strokes of one finger to and fro open, the first one to the left. Players never reach it.
#pragma once
#include "engine/object/Component.h"
#include <vector>

class AllCommands : public Component {
public:
    struct Command {
        std::string name, about;
    };
    static std::vector<Command> GetAll();
    static void Run(const std::string& text);  // throws what is wrong with it
    static void PerformAction();               // shows the console

    // Places are window pixels. A finger that strays up or down ends it.
    void StartGestureDetection(Vector2 start);
    void ContinueGestureDetection(Vector2 current);
    void ResetGestureDetection();

protected:
    void OnFrame() override;

private:
    Vector2 startPosition{0};
    bool isDetectingGesture = false, stopDetecting = false;
    bool isLeft = false;  // the finger is there: the next stroke goes to the right
    int strokes = 0;
};
