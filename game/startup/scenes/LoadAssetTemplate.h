// A template that is loaded when somebody first needs it, once for all: an enemy, a weapon, an ally's figure.
//   if (co_await weapon->LoadAsync()) weapon->Template()->Instantiate(hand);
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/Event.h"
#include "engine/time/Routine.h"

class LoadAssetTemplate : public ConfigAsset {
public:
    StreamedRef<::Template> assetReference;
    Event<Ref<LoadAssetTemplate>> OnLoad;  // once for each successful load

    /// True when there is a template afterwards. It tries five times; whoever asks meanwhile shares the outcome.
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
    int loadNumber = 0;  // an unload makes the running load worthless
};
