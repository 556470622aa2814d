#include "game/camp/entry/OnCampSectionEntry.h"
#include "engine/data/Registry.h"

REGISTER(OnCampSectionEntry);

/// A frame later, when all others in the scene listen.
static Routine Announce(Ref<SharedVoidEvent> event) {
    co_await NextFrame{};
    event->Raise();
}

void OnCampSectionEntry::OnFirstFrame() { StartRoutine(Announce(onEntryCampSection)); }
