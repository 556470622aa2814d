// A slot of the allies' formation, which moves with the hero. In the allies section it is a disc on the road, and the slots lie farther
// apart, so that each ally is seen from head to foot, also in the little room above the open bench. A slot may be locked. A tap shows the
// popup of its ally, buys a locked slot, or opens the bench for an empty one.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/ui/pointer/PointerEvents.h"

class AllyController;
class FigureModel;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class SlotLock;

class SlotPosition : public Component, public PointerClicked {
public:
    Vector3 inSection{0}, aboveBench{0};  // its place, from the hero: in the section; above the open bench
    Ref<SlotLock> slotLock;          // none: always open
    std::string eventName;           // for analytics
    Needed<FigureModel> circle;      // its looks: locked, one for each rarity, and free
    Needed<SceneObject> invitation;  // shown over it while it is free
    Ref<SceneObject> canvasLock;     // shown over it while it is locked
    Ref<KV_SkeletalButton> skeletalButton;  // buys it, if it is for sale
    Ref<Label> lockQuestLevelText;          // the level or quest that opens it, if it isn't for sale
    TextWith<1> LOC_Level, LOC_Quest;
    Usual<SharedVoidEvent> onUnlockSlot, onOpenBench, onCloseBench;
    Ref<KV_SoundSet> SFX_OnUnlockSlot;
    HapticType vibrationPurchase = HapticType::MediumImpact;
    float clickSeconds = 0.3f;              // a longer press is no tap

    bool Locked() const;
    bool Occupied() const { return bool(ally); }
    bool CanPut() const { return !Occupied() && !Locked(); }
    const Ref<AllyController>& Ally() const { return ally; }
    int Index() const { return index; }
    SceneObject& Target() const { return GetObject(); }  // where its ally stands

    /// The slot under a pixel, also if its ally is there. The signs over locked slots don't hide others; screens do.
    static SlotPosition* FindSeen(Vector2 pixel);
    static SlotPosition* FindAt(Vector2 pixel);  // prefers the free slot that this ally hides
    void Setup(int place) { index = place; }  // for AlliesController
    void SetAlly(const Ref<AllyController>&);
    void Clear() { SetAlly(nullptr); }
    void MoveTo(SlotPosition& other);
    void ChangeWith(SlotPosition& other);
    void Highlight() { GetObject().SetLocalScale(Vector3(1.1f)); }
    void Unhighlight() { GetObject().SetLocalScale(Vector3(1)); }
    void UpdateVisual();
    void PurchaseSlot();

    FIELDS(SlotPosition, Component, inSection, aboveBench, slotLock, eventName, circle, invitation, canvasLock, skeletalButton,
           lockQuestLevelText, LOC_Level, LOC_Quest, onUnlockSlot, onOpenBench, onCloseBench, SFX_OnUnlockSlot, vibrationPurchase,
           clickSeconds)
    OPERATIONS(SlotPosition, PurchaseSlot)

protected:
    void OnFirstFrame() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    void OnSection(bool isOpen);
    void LieAt(Vector3 besideHero);
    void WatchLock();
    void CheckThreshold();
    void UpdatePriceVisual();
    void OnUnlock();

    Ref<AllyController> ally;
    Vector3 inBattle{0};
    int index = -1;
};
