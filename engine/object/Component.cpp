#include "engine/object/Component.h"
#include "engine/data/Registry.h"
#include "engine/object/ComponentIndex.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"

Component::~Component() { ComponentIndex::Remove(*this); }

std::string Component::Describe() const { return fmt::format("{} ({})", owner ? owner->GetPath() : "?", NameOfType(*this)); }

void Component::SetEnabled(bool isOn) {
    if (isEnabled == isOn) return;
    isEnabled = isOn;
    if (!isCreated || isGone) return;
    isOn ? TheWorld().Start(*this) : TheWorld().Stop(*this);
}

Routines::Id Component::StartRoutine(Routine routine) {
    if (isGone || !owner->IsActive()) {
        Log::Warning("{}: a routine can't run on an inactive object", Describe());
        return 0;
    }
    return routines.Start(std::move(routine));
}
