// By which way this device reaches the net, as far as it knows: nobody is asked.
#pragma once

enum class Reachability { None, LocalArea, Carrier };

Reachability GetReachability();
void PretendReachability(Reachability);  // of a simulated game, which else has its cable
