/*
 * Looks through the machine's network interfaces for one that is running, is not the loopback and
 * has an IPv4 or IPv6 address. It sends nothing, so it cannot tell whether a server answers.
 */
#include "engine/device/Reachability.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

namespace engine {

bool SystemReachability::isReachable() const {
    ifaddrs* addresses = nullptr;
    if (getifaddrs(&addresses) != 0) return true;  // not known: whoever needs the network will see
    bool isReachable = false;
    for (const ifaddrs* entry = addresses; entry != nullptr; entry = entry->ifa_next) {
        const bool isOn = (entry->ifa_flags & IFF_RUNNING) != 0 && (entry->ifa_flags & IFF_LOOPBACK) == 0;
        // An interface may have no address at all.
        const int family = entry->ifa_addr != nullptr ? entry->ifa_addr->sa_family : AF_UNSPEC;
        isReachable = isReachable || (isOn && (family == AF_INET || family == AF_INET6));
    }
    freeifaddrs(addresses);
    return isReachable;
}

}  // namespace engine
