// A template that is loaded when it is first needed, and then shared: an enemy, a weapon, an ally's figure.
//   if (co_await weapon->LoadAsync()) weapon->Template()->Instantiate(hand);
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/Event.h"
#include "engine/time/Routine.h"

class LoadAssetTemplate : public ConfigAsset {
public:
    StreamedRef<::Template> assetReference;
    Event<Ref<LoadAssetTemplate>> OnLoad;  // after each successful load

    /// Loads the template, with up to five attempts. Returns true if it is there afterwards; simultaneous calls share one load.
    Task<bool> LoadAsync();
    void Unload();

    Ref<::Template> Template() const { return loaded; }
    bool Loaded() const { return bool(loaded); }
    bool IsLoading() const { return isLoading; }

    FIELDS(LoadAssetTemplate, ConfigAsset, assetReference)
    OPERATIONS(LoadAssetTemplate, Unload)

protected:
    void OnEnable() override;

private:
    Ref<::Template> loaded;
    bool isLoading = false;
    int loadNumber = 0;  // an unload increases it, which cancels the running load
};
