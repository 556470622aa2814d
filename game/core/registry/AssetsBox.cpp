/*
 * Makes the one box of shared assets from its template when it is first asked for, and keeps it
 * across scenes. Initialize() does the registering, so i() relies on it to fill the reference that
 * it returns.
 */
#include "game/core/registry/AssetsBox.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/services/Haptics.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/types.h"
#include "game/progression/types.h"

REGISTER(AssetsBox);

struct RegisteredAssets {
    Ref<AssetsBox> box;
};

Ref<AssetsBox> AssetsBox::i() {
    if (Application::Get().HasEnded()) {
        Log::Warning("Instance 'AssetsBox' already destroyed. Returning null.");
        return nullptr;
    }
    Ref<AssetsBox>& box = Statics<RegisteredAssets>().box;
    if (!box) {
        auto* made = Statics<Content>().Find<Template>("AssetsBox");
        if (!made) throw std::runtime_error("content has no template \"AssetsBox\"");
        // Initialize() sets the same static reference that "box" names, so it is filled when this
        // line ends.
        made->Instantiate().Get<AssetsBox>()->Initialize();
    }
    return box;
}

void AssetsBox::Initialize() {
    Statics<RegisteredAssets>().box = this;
    // Currencies isn't among the FIELDS, so it is filled here from the currency assets.
    for (auto* currency : KV_Currency::All()) Currencies[currency->Kind] = currency;
    TheWorld().Keep(GetObject());
}
