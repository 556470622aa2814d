/*
 * Tells whether the device has a network and of which kind, from the flags, addresses and names of
 * its interfaces. In simulated time it returns what PretendReachability set, or LocalArea at
 * first. An interface that is up doesn't prove that any server can be reached.
 */
#include "engine/net/Reachability.h"
#include "engine/object/Statics.h"
#include "engine/time/GameClock.h"
#include <ifaddrs.h>
#include <net/if.h>
#include <memory>
#include <string_view>

static bool CanReachOut(const ifaddrs& way) {
    constexpr unsigned needed = IFF_UP | IFF_RUNNING;
    // The address is null for interfaces that have none, so it is tested before its family is
    // read.
    bool hasAddress = way.ifa_addr && (way.ifa_addr->sa_family == AF_INET || way.ifa_addr->sa_family == AF_INET6);
    return hasAddress && (way.ifa_flags & needed) == needed && !(way.ifa_flags & IFF_LOOPBACK);
}

/// True for mobile modems: their interfaces are called wwan0, or ppp0 on older systems.
static bool IsCarrier(std::string_view name) { return name.starts_with("ww") || name.starts_with("ppp"); }

namespace {
struct Cable {
    Reachability reaches = Reachability::LocalArea;
};
}  // namespace
void PretendReachability(Reachability to) { Statics<Cable>().reaches = to; }

Reachability GetReachability() {
    if (Statics<GameClock>().IsSimulated()) return Statics<Cable>().reaches;
    ifaddrs* ways = nullptr;
    if (getifaddrs(&ways) != 0) return Reachability::None;
    // Frees the list on each way out, including the early return in the loop.
    std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> owner(ways, freeifaddrs);
    Reachability best = Reachability::None;
    for (auto* way = ways; way; way = way->ifa_next) {
        if (!CanReachOut(*way)) continue;
        // Any other network beats a modem and ends the search, while a modem is only noted, as a
        // better one may follow.
        if (!IsCarrier(way->ifa_name)) return Reachability::LocalArea;
        best = Reachability::Carrier;
    }
    return best;
}
