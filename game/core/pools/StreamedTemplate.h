// What all that needs streamed templates shares: a load that is tried again, and a template of the game's own for when
// nothing arrives.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/time/Routine.h"

/// Five attempts, 1.5 s apart. The warning takes the attempt and their number. None when all have failed.
Task<Ref<Template>> LoadWithRetries(StreamedRef<Template> reference, std::string warning);
/// The template "Pools/" and the reference's key.
Ref<Template> FindLocalFallback(const StreamedRef<Template>&);
