#pragma once
#include <string>

class Application;

/// Starts the game as a player does, up to the first level. Returns "", or where the player would be stuck.
std::string WalkIn(Application&);

/// For --check-content: starts the game and prints every mistake in the content. True if there is none. `listsUnset` also lists the references that no content
/// sets, class by class: they are no mistakes, but one that code no longer needs can go.
bool CheckContent(bool listsUnset);
