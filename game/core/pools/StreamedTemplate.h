// What all that needs streamed templates shares: a load that is tried again, and a template of the game's own for when
// nothing arrives.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/time/Routine.h"
#include <functional>

/// Tells the log which of how many attempts failed, and why. A failure may come without words.
using TellFailure = std::function<void(int attempt, int of, const std::string& why)>;

/// Five attempts, 1.5 s apart. None when all have failed.
Task<Ref<Template>> LoadWithRetries(StreamedRef<Template> reference, TellFailure tell);
/// The template "Pools/" and the reference's key.
Ref<Template> FindLocalFallback(const StreamedRef<Template>&);
