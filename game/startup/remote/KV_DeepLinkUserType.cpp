/*
 * Finds out whether the player came by a reward link and keeps the answer in a static flag. The
 * first frame converts an old save, then looks for a saved link; without one, and only in the
 * first session, it waits for the attribution service. INCENTIVIZED therefore says false until
 * SetUserType has seen a matching link.
 */
#include "game/startup/remote/KV_DeepLinkUserType.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include "game/core/events/KV_MainThreadDispatcher.h"
#include "game/core/library/Utility.h"
#include "game/save/KV_IDGenerator.h"

REGISTER(KV_DeepLinkUserType);

static constexpr auto linkKey = "DL_USER_Type", checkedKey = "Checked_OldUSERS_DL", oldKey = "KV_IncentivizedUserDetected";

namespace {
struct PlayersLink {
    Ref<KV_DeepLinkUserType> instance;
    bool isIncentivized = false;
};
}  // namespace

bool KV_DeepLinkUserType::INCENTIVIZED() { return Statics<PlayersLink>().isIncentivized; }

void KV_DeepLinkUserType::OnCreate() {
    auto& instance = Statics<PlayersLink>().instance;
    if (instance) return Destroy(GetObject());
    instance = this;
    TheWorld().Keep(GetObject());
}

void KV_DeepLinkUserType::OnFirstFrame() {
    // Has to come before the link is read, since it may write the very link that the next line
    // finds.
    OldUserDetect();
    dl = Preferences::Hidden().GetText(linkKey, dl);
    if (!Utility::IsBlank(dl)) return SetUserType();
    if (!KV_IDGenerator::FirstSession()) return;
    Log::Info("KV_DeepLinkUserType: Check if deep link!!!");
    Statics<Attribution>().onDeferredDeepLink = [](std::string link) {  // on any thread
        // The work moves to the main thread, and the instance is looked up only there, because the
        // component may be gone by then.
        KV_MainThreadDispatcher::Enqueue([link] {
            if (auto& instance = Statics<PlayersLink>().instance) instance->OnDeferredLinkResolved(link);
        });
    };
    KV_MainThreadDispatcher::Prepare();
}

/// Older versions saved only the fact, not the link: this writes a link in its place.
void KV_DeepLinkUserType::OldUserDetect() {
    if (Preferences::Plain().Has(checkedKey)) return;
    // Set whether or not the old key exists, so the conversion is tried only once.
    Preferences::Plain().SetInt(checkedKey, 1);
    if (Preferences::Hidden().Has(oldKey)) Preferences::Hidden().SetText(linkKey, checker_incent);
}

void KV_DeepLinkUserType::OnDeferredLinkResolved(const std::string& link) {
    dl = link;
    Log::Info("KV_DeepLinkUserType: Deep Link found => {}", Utility::IsBlank(dl) ? "null or Empty value" : dl);
    Preferences::Hidden().SetText(linkKey, dl);
    if (!Utility::IsBlank(dl)) SetUserType();
}

void KV_DeepLinkUserType::SetUserType() {
    // Any link that contains the word will do, in exactly this spelling. The flag is only raised
    // here, never lowered.
    if (dl.find(checker_incent) != dl.npos) Statics<PlayersLink>().isIncentivized = true;
    Log::Info("KV_DeepLinkUserType: USER IS INCENTIVIZED ??? {}", Utility::WordFor(INCENTIVIZED()));
}
