#include "engine/services/Ads.h"
#include "game/core/autoplay/PlayerMove.h"

static bool WatchToTheEnd(Hand&) { return Statics<AdMediation>().IsOnScreen(); }

static const PlayerMove watchToTheEnd("watches a video to its end", 0, WatchToTheEnd);
