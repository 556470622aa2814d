// The running game from its first frame to its last. A window drives it with the real time, a test with any time it
// likes; the game inside cannot tell the difference.
#pragma once
#include "engine/object/Statics.h"
#include "engine/system/Folders.h"
#include "engine/time/DateTime.h"
#include <filesystem>
#include <functional>
#include <optional>
#include <string>

struct ApplicationOptions {
    std::filesystem::path content = Folders::Game() / "content";
    std::filesystem::path data;        // where the player's data live; empty: nothing outlasts the run
    std::uint64_t seed = 0;            // 0: a new one each time
    TimeSpan away;                     // the device's clock goes on by so much before this start
    std::optional<DateTime> simulated; // the device's clock begins here, and only Step lets time pass
    std::optional<TimeSpan> longestPause;  // without frames, hidden or asleep: who comes back later starts it anew, as on a phone
};

class Application {
public:
    static const std::string_view version;

    explicit Application(ApplicationOptions);
    ~Application();  // quits, if nobody has yet

    /// The whole main loop: one frame that lasted so long.
    void Step(double realSeconds);
    /// What has passed since the last picture. The rules are made for frames of 1/30 s: a device that shows fewer plays several for each.
    void StepToPicture(double realSeconds);
    /// Frames of 1/30 s.
    void Run(double seconds);
    /// The game runs in real time until the player closes the window or the seconds are over. A hidden window gets no frames.
    void RunInWindow(class Window&, std::optional<double> seconds);

    /// Whoever waits for work alone, not for the player or a clock, says so in each frame: the next one comes at once, and few are drawn.
    void Hurry() { isHurried = true; }
    bool IsHurried() const { return isHurried; }
    bool EndsWithPicture() const { return framesToPicture == 1; }

    void LoadScene(std::string_view name);  // in place of all others; from within a frame, at the beginning of the next

    // The window does these when it is hidden, loses the focus or closes. No frames run while the game is paused.
    void Pause(bool isPaused);
    void Focus(bool hasFocus);
    void Quit();  // from within a frame, at its end
    void Restart() { wantsRestart = true; Quit(); }  // the program begins again, as at its start
    bool WantsRestart() const { return wantsRestart; }
    bool HasQuit() const { return hasQuit; }
    bool HasEnded() const { return hasEnded; }  // everybody was told

    const ApplicationOptions& GetOptions() const { return options; }
    static Application& Get();  // the one that runs

private:
    void RunPhysics();
    void Draw();
    bool IsBackLate() const;

    ApplicationOptions options;
    GameState state;
    bool isStepping = false, isLastFrame = false, hasQuit = false, hasEnded = false, isPaused = false, wantsRestart = false, isHurried = false;
    double lastFrameAt = 0, lastPictureAt = -1;
    int framesToPicture = 1;  // with this one
};
