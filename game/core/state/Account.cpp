/*
 * Keeps the login as a flag in the hidden preferences, under one key.
 */
#include "game/core/state/Account.h"
#include "engine/prefs/Preferences.h"

static constexpr const char* loggedKey = "IsLogged";

bool IsLoggedIn() { return Preferences::Hidden().GetBool(loggedKey); }
void SetLoggedIn(bool to) { Preferences::Hidden().SetBool(loggedKey, to); }
