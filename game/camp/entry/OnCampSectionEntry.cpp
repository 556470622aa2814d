#include "game/camp/entry/OnCampSectionEntry.h"
#include "engine/data/Registry.h"

REGISTER(OnCampSectionEntry);

/// Waits for one frame, so that everything else in the scene listens by then.
static Routine Announce(Ref<SharedVoidEvent> event) {
    co_await NextFrame{};
    event->Raise();
}

void OnCampSectionEntry::OnFirstFrame() { StartRoutine(Announce(onEntryCampSection)); }
