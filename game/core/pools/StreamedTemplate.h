// Loading a streamed template with several attempts, and finding the local template that replaces it if all fail. The streamed
// pools use this.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/time/Routine.h"
#include <functional>

/// Logs that an attempt out of "of" has failed, and why. The reason may be empty.
using TellFailure = std::function<void(int attempt, int of, const std::string& why)>;

/// Makes up to five attempts, 1.5 s apart. Null if all fail.
Task<Ref<Template>> LoadWithRetries(StreamedRef<Template> reference, TellFailure tell);
/// The template in content named "Pools/" and the reference's key.
Ref<Template> FindLocalFallback(const StreamedRef<Template>&);
