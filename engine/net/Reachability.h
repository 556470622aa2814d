// How this device is connected to the net, as far as its own interfaces tell: nothing is sent.
#pragma once

enum class Reachability { None, LocalArea, Carrier };

Reachability GetReachability();
void PretendReachability(Reachability);  // for a simulated game, whose default is LocalArea
