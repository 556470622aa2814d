// Counts how many handlers were registered with events and how many unregistered, in this process. Code that forgets to unregister, or
// registers twice, shows here long before the player notices.
#pragma once

struct ListenerCount {
    int joined = 0, left = 0;
    static const ListenerCount& Get();
};
