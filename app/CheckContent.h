#pragma once
#include <string>

class Application;

/// Starts the game as a player does, up to the first level. Returns "", or where the player would be stuck.
std::string WalkIn(Application&);

/// For --check-content: prints every mistake in the content. True if there is none.
bool CheckContent(Application&);
