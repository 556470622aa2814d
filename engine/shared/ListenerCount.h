// How often somebody began to listen to an event, and how often he stopped, in this process. Whoever forgets to stop, or begins twice,
// shows here long before it is felt.
#pragma once

struct ListenerCount {
    int joined = 0, left = 0;
    static const ListenerCount& Get();
};
