/*
 * Animators hear of the pace once, without the factor speed. The way per frame includes it: 1.6 at
 * speed 2 gives 1.6 metres in half a second.
 */
#include "engine/figure/Walker.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/time/Time.h"

REGISTER(Walker);

void Walker::OnFirstFrame() {
    for (Animator* one : GetObject().GetAllInChildren<Animator>()) {
        one->SetBool("Running", pace > 0);
        one->SetFloat("CurrentSpeed", pace);
    }
}

void Walker::OnFrame() { GetObject().SetPosition(GetObject().GetPosition() + GetObject().GetAhead() * (pace * speed * Time::Delta())); }
