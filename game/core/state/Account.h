// Whether the player is logged in to an account, so that the cloud keeps his progress, too. KV_GameServicesAuthService logs in.
#pragma once

bool IsLoggedIn();
void SetLoggedIn(bool);
