// Base of the ad managers: the components of the template "Ads" in content/ads. It is created when one of them is first asked for, and
// outlives the scenes. Instance() is null if the content has no ads, while they are being created, and once the game has ended.
#pragma once
#include "game/core/pools/Singleton.h"

struct AdsTemplate {
    static bool IsThere();  // creates it if need be
};

/// Part of the battle's scene: creates the ad managers there, so that the first ads are loaded by the time they are needed.
class AdsStart : public Component {
public:
    FIELDS(AdsStart, Component)
protected:
    void OnFirstFrame() override { AdsTemplate::IsThere(); }
};

template <class T>
class AdsPart : public Singleton<T> {
public:
    static Ref<T> Instance() { return AdsTemplate::IsThere() ? Singleton<T>::Instance() : nullptr; }
};
