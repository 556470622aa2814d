// The store's cards for bundles, for whoever shows one outside of the store: cards->Create(bundle, *content).
#pragma once
#include "engine/data/Template.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/store/types.h"

class BundleStoreData;
class UIBundleStore;

class BundleCards : public ConfigAsset {
public:
    KV_Dictionary<BundleType, Ref<Template>> shapes;  // one that is missing looks like a Normal one
    UIBundleStore& Create(const Ref<BundleStoreData>&, SceneObject& parent) const;
    FIELDS(BundleCards, ConfigAsset, shapes)
};
