// TheExpeditions(): the variables and events that the expeditions' map, its pins and the expedition windows share.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/expeditions/ExpeditionShared.h"
#include "game/expeditions/types.h"

class ExpeditionMapPositions;
class TabData;

class ExpeditionsBoard : public ConfigAsset {
public:
    Usual<TabData> mapTab;
    Usual<ExpeditionMapPositions> mapPositions;
    Usual<SharedFloat> mapZoom;
    Usual<SharedVariable<ExpeditionRank>> askedRank;  // the danger that a quest asks for; 0: none does
    Usual<SharedVariable<Vector3>> expeditionTargetPosition;
    Usual<ExpeditionEvent> openUIExpedition, openUIExpeditionLeader, openUIExpeditionAllies, openUIExpeditionRequiredAlly;
    Usual<SharedVoidEvent> closeDiaries;

    FIELDS(ExpeditionsBoard, ConfigAsset, mapTab, mapPositions, mapZoom, askedRank, expeditionTargetPosition, openUIExpedition, openUIExpeditionLeader,
           openUIExpeditionAllies, openUIExpeditionRequiredAlly, closeDiaries)
};
const ExpeditionsBoard& TheExpeditions();
