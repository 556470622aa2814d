// All expeditions that are offered or on their way. The camp asks it who is away.
#pragma once
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/pools/Singleton.h"
#include "game/expeditions/run/Expedition.h"

class Worker;

class ExpeditionManager : public Singleton<ExpeditionManager> {
public:
    std::vector<std::shared_ptr<Expedition>> activeExpeditions;
    KV_ObserverEvent<> OnLoad;

    bool Loaded() const { return loaded; }
    const std::vector<std::shared_ptr<Expedition>>& ActiveExpeditions() const { return activeExpeditions; }
    bool ThisWorkerInExpedition(const Worker&) const;

    FIELDS(ExpeditionManager, Singleton)

protected:
    void OnCreate() override;

private:
    bool loaded = false;
};
