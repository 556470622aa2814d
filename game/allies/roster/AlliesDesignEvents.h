// Tells analytics which allies players get, and how far their collections come.
#pragma once
#include "game/allies/types.h"

class AlliesManager;

class AlliesDesignEvents : public Object {
public:
    void Begin(AlliesManager&);

private:
    void NewAlly(const SavedAlly&);
    void AlliesCollection(AllyRarity);

    Ref<AlliesManager> alliesManager;
};
