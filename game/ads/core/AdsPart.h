// The base of the managers in the template "Ads" of content/ads, which is made when somebody first asks for one of them and
// outlives the scenes. Instance() is none where the content has no ads, while they are being made, and once the game has ended.
#pragma once
#include "game/core/pools/Singleton.h"

struct AdsTemplate {
    static bool IsThere();  // makes it if need be
};

/// Makes them in the scene in which the game is played, so that the first ads are loaded by the time somebody wants one.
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
