// Whether this device's player has an account: then the cloud keeps his progress, too. The login itself is KV_GameServicesAuthService.
#pragma once

bool IsLoggedIn();
void SetLoggedIn(bool);
