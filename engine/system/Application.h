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
    TimeSpan away;                     // how far the device's clock is set forward before this start
    std::optional<DateTime> simulated; // the device's clock begins here, and only Step lets time pass
    std::optional<TimeSpan> longestPause;  // hidden or asleep; after a longer one the game restarts, as on a phone
};

class Application {
public:
    static const std::string_view version;

    explicit Application(ApplicationOptions);
    ~Application();  // quits, if Quit() wasn't called

    /// The body of the main loop: runs one frame that lasts so long.
    void Step(double realSeconds);
    /// Runs the time since the last picture. The game's rules are made for frames of at most 1/30 s, so a longer time is split into several
    /// frames, of which only the last is drawn.
    void StepToPicture(double realSeconds);
    /// Runs so many seconds in frames of at most 1/30 s.
    void Run(double seconds);
    /// The game runs in real time until the player closes the window or the seconds are over. A hidden window gets no frames.
    void RunInWindow(class Window&, std::optional<double> seconds);

    /// For loading: call it in each frame that only waits for work to be done, not for the player or a clock. The next frame then comes
    /// at once, and few frames are drawn.
    void Hurry() { isHurried = true; }
    bool IsHurried() const { return isHurried; }
    bool EndsWithPicture() const { return framesToPicture == 1; }

    void LoadScene(std::string_view name);  // in place of all others; called within a frame, at the beginning of the next

    // The window calls these when it is hidden, loses the focus or closes. No frames run while the game is paused.
    void Pause(bool isPaused);
    void Focus(bool hasFocus);
    void Quit();  // called within a frame, at its end
    void Restart() { wantsRestart = true; Quit(); }  // the program begins again, as at its start
    bool WantsRestart() const { return wantsRestart; }
    bool HasQuit() const { return hasQuit; }
    bool HasEnded() const { return hasEnded; }  // OnQuit() was called, and progress is saved

    const ApplicationOptions& GetOptions() const { return options; }
    static Application& Get();  // the running one

private:
    void RunPhysics();
    void Draw();
    bool IsBackLate() const;

    ApplicationOptions options;
    GameState state;
    bool isStepping = false, isLastFrame = false, hasQuit = false, hasEnded = false, isPaused = false, wantsRestart = false, isHurried = false;
    double lastFrameAt = 0, lastPictureAt = -1;
    int framesToPicture = 1;  // frames up to the next picture, with this one
};
