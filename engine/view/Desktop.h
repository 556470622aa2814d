// What SDL doesn't tell of an X11 desktop. Elsewhere, as under Wayland, nothing is enlarged and no frame is hidden.
#pragma once

struct SDL_Window;

namespace Desktop {

/// By how much the user's desktop enlarges all windows: 2 where its settings say 200%.
float GetScale();

/// True while the window manager hides only the frame around the window. i3 does so when the user goes to another workspace.
bool HidesFrame(SDL_Window*);

}  // namespace Desktop
