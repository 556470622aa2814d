/*
 * Loads the game at a fixed simulated time, gathers what its parts report as mistakes, and plays
 * up to the first level if nothing was found. What was logged meanwhile is added at the end, so
 * that warnings of the start and of the walk count as well. The result is true only with an empty
 * list.
 */
#include "app/CheckContent.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Content.h"
#include "engine/data/ContentCheck.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/object/World.h"
#include "engine/services/Consent.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"
#include "engine/ui/layout/ScreenCheck.h"
#include "engine/ui/letters/Fonts.h"
#include "engine/ui/look/Theme.h"
#include "game/core/RunBoard.h"
#include "game/startup/intro/BuildScenes.h"
#include <algorithm>
#include <cstdio>

class KV_SoundSet;

/// Finds steps of the start that are valid content but lead nowhere, which only shows when the game goes there.
std::string WalkIn(Application& game) {
    constexpr double longest = 60;  // seconds: each single step has a shorter limit
    Statics<ConsentService>().AnswerForPlayer();
    game.LoadScene(BuildScenes::GetFirst());
    // The game advances by a tenth of a second per round. The limit is in game time, so a slow
    // machine doesn't change the outcome.
    for (double end = Time::Unscaled() + longest; !TheRun().IsPlaying(); game.Run(0.1))
        if (Time::Unscaled() > end) return fmt::format("no level ever begins: the way in ends in the scene \"{}\"", TheWorld().GetActiveScene().name);
    return "";
}

/// Adds what isn't known already, be it with file and line.
static void Add(std::vector<std::string>& problems, const std::string& problem) {
    // With "file:3: no such sound" in the list, a bare "no such sound" is dropped. This works in
    // that order only: the longer form has to be added first.
    if (std::ranges::none_of(problems, [&](auto& known) { return known.ends_with(problem); })) problems.push_back(problem);
}

bool CheckContent(bool listsUnset) {
    // Stands before the game, so that messages from its construction are caught, too.
    LogCapture log;
    Application game({.simulated = DateTime::Parse("2026-01-05T08:00:00")});
    auto& content = Statics<Content>();
    auto& texts = Statics<Texts>();
    auto problems = content.GetProblems();
    ContentCheck check = content.Check();
    auto others = {texts.GetProblems(), texts.FindFlaws(), Theme::Get().GetProblems(), check.GetProblems(),
                   Figures().Check(), AudioClip::GetProblems(), Statics<Fonts>().Check(), ScreenCheck().Run()};
    for (auto& more : others)
        for (auto& problem : more) Add(problems, problem);
    for (auto& wire : check.ListLeftOut(TypeName<KV_SoundSet>())) problems.push_back(wire + " is silent; name a sound, or null if that is meant");
    // The walk needs content without known mistakes; otherwise it might get stuck on one that is
    // already listed.
    if (problems.empty())
        if (std::string stuck = WalkIn(game); !stuck.empty()) problems.push_back(stuck);
    // Read after the walk, since that adds lines of its own.
    for (auto& [severity, text] : log.lines)
        if (severity != Severity::Information) Add(problems, text);
    if (listsUnset)
        for (auto& wires : check.ListEmptyWires()) std::printf("no content sets %s\n", wires.c_str());
    for (auto& problem : problems) std::printf("%s\n", problem.c_str());
    std::printf("%zu mistake%s in the content\n", problems.size(), problems.size() == 1 ? "" : "s");
    return problems.empty();
}
