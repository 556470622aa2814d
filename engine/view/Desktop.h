// What SDL doesn't tell of the desktop: on X11 how much it enlarges windows, and whether it hides one without saying so.
#pragma once

struct SDL_Window;

namespace Desktop {

/// By how much the user's desktop enlarges all windows: 2 where its settings say 200%.
float GetScale();

/// True while nobody can see the window, though SDL takes it for shown: mostly it lies on another workspace.
bool Hides(SDL_Window*);

/// Tells a Wayland desktop that the next picture comes, since it only answers for those that somebody sees. Hides() needs that answer.
void ExpectSight(SDL_Window*);
void ForgetSight();  // before the window goes

}  // namespace Desktop
