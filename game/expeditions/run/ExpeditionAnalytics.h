// Reports to analytics when expeditions are completed and claimed, and when the camp reaches a level.
#pragma once
#include "engine/object/Component.h"
#include "game/expeditions/run/Expedition.h"

class ExpeditionAnalytics : public Component {
public:
    FIELDS(ExpeditionAnalytics, Component)

protected:
    void OnFirstFrame() override;

private:
    void OnComplete(const Saved<Expedition>& expedition) { SendDesignEvents("completed", expedition->Rank); }
    void OnCollect(const Saved<Expedition>& expedition) { SendDesignEvents("claimed", expedition->Rank); }
    void OnCampLevelUp();
    void SendDesignEvents(const char* action, ExpeditionRank) const;
};
