// Creates the store's card for a bundle, also outside of the store: cards->Create(bundle, *content).
#pragma once
#include "engine/data/Template.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/store/types.h"

class BundleStoreData;
class UIBundleStore;

class BundleCards : public ConfigAsset {
public:
    KV_Dictionary<BundleType, Ref<Template>> shapes;  // types without a template use that of Normal
    UIBundleStore& Create(const Ref<BundleStoreData>&, SceneObject& parent) const;
    FIELDS(BundleCards, ConfigAsset, shapes)
};
