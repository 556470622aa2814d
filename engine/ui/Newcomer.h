// What comes under a finger by itself: whoever taps it in its first moment still means what was there before.
//
//     Newcomer offer;                                  // in the class
//     offer.Comes();                                   // it appears, or has moved there
//     if (offer.IsNoticed()) Buy();
#pragma once
#include "engine/time/Time.h"

class Newcomer {
public:
    void Comes() { since = Time::Unscaled(); }
    bool IsNoticed(double seconds = 0.4) const { return Time::Unscaled() - since >= seconds; }

private:
    double since = -1;  // in true time
};
