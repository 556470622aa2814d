#pragma once
#include <string>

class Application;

/// Goes into the first level as a player does. Empty if he gets there: else where he would stand for ever.
std::string WalkIn(Application&);

/// Names every mistake in the content. True if there is none.
bool CheckContent(Application&);
