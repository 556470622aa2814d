/*
 * Registers the board of ad events and finds it for TheAds().
 */
#include "game/ads/AdsBoard.h"
#include "engine/data/Board.h"

REGISTER(AdsBoard);

const AdsBoard& TheAds() { return FindBoard<AdsBoard>(); }
