#include "game/allies/formation/SlotPosition.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/camera/Camera.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/formation/AllyController.h"
#include "game/allies/formation/SlotLock.h"
#include "game/allies/screens/UIPopupAllyData.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/Layers.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(SlotPosition);

static constexpr int freeLook = 6;

bool SlotPosition::Locked() const { return slotLock && slotLock->Locked(); }

void SlotPosition::OnFirstFrame() {
    if (slotLock) slotLock->Initialize();
    if (Locked()) WatchLock();
    inBattle = GetObject().GetLocalPosition();
    TheBattle().alliesSection->onChange.Register(this, &SlotPosition::OnSection);
    onOpenBench->Register(this, [this] { LieAt(aboveBench); });
    onCloseBench->Register(this, [this] { LieAt(TheBattle().alliesSection->GetValue() ? inSection : inBattle); });
    OnSection(TheBattle().alliesSection->GetValue());
}

void SlotPosition::LieAt(Vector3 besideHero) {
    GetObject().SetLocalPosition(besideHero);
    if (ally) ally->UpdateAllyTier();
}

/// Finds a free slot behind an occupied one. The discs overlap, and an ally hides the next one: the pixel means the nearer of the two.
static SlotPosition* FindFreeBehind(const SlotPosition& taken, const ViewRay& ray) {
    const Vector3 place = taken.Target().GetPosition();
    if (ray.direction.y >= 0) return nullptr;
    const Vector3 onRoad = ray.origin + ray.direction * ((place.y - ray.origin.y) / ray.direction.y);
    for (auto& ring : Physics::OverlapSphere(onRoad, 0.01f, LayerMask::Of(Layer::Slot))) {
        auto* slot = ring->GetInParents<SlotPosition>();
        if (slot && slot->CanPut() && glm::distance(slot->Target().GetPosition(), onRoad) < glm::distance(place, onRoad)) return slot;
    }
    return nullptr;
}

SlotPosition* SlotPosition::FindSeen(Vector2 pixel) {
    auto* camera = Camera::GetMain();
    Ref<Element> top = Pointer::TopAt(pixel);
    if (!camera || (top && !(top->GetCanvas() && top->GetCanvas()->IsInWorld()))) return nullptr;
    ViewRay ray = camera->ScreenRay(pixel);
    auto hit = Physics::Ray(ray.origin, ray.direction, 100, LayerMask::Of(Layer::Slot));
    return hit ? hit->Get<SlotPosition>() : nullptr;
}

SlotPosition* SlotPosition::FindAt(Vector2 pixel) {
    auto* seen = FindSeen(pixel);
    auto* free = seen && seen->Occupied() ? FindFreeBehind(*seen, Camera::GetMain()->ScreenRay(pixel)) : nullptr;
    return free ? free : seen;
}

// ---- who stands there

void SlotPosition::SetAlly(const Ref<AllyController>& to) {
    ally = to;
    if (ally) ally->SetFormationPosition(this);
    UpdateVisual();
}

void SlotPosition::MoveTo(SlotPosition& other) {
    other.SetAlly(ally);
    Clear();
}

void SlotPosition::ChangeWith(SlotPosition& other) {
    Ref<AllyController> own = ally;
    SetAlly(other.ally);
    other.SetAlly(own);
}

/// When the section opens, the ally runs to its new place; when it closes, the ally is back at once.
void SlotPosition::OnSection(bool isOpen) {
    LieAt(isOpen ? inSection : inBattle);
    if (ally && !isOpen) ally->GetObject().SetPosition(Target().GetPosition());
    UpdateVisual();
}

void SlotPosition::UpdateVisual() {
    bool isSeen = TheBattle().alliesSection->GetValue();
    circle->GetObject().SetActive(isSeen);
    circle->SetLook(Locked() ? 0 : ally ? 1 + int(ally->GetAllyData()->Rarity) : freeLook);
    invitation->SetActive(isSeen && CanPut());
    if (canvasLock) canvasLock->SetActive(isSeen && Locked());
    if (auto* body = Get<CapsuleCollider>()) body->SetEnabled(Occupied());  // an empty slot must not catch touches that mean an ally behind it
    if (isSeen) UpdatePriceVisual();
}

void SlotPosition::OnPointerClick(const PointerEvent& finger) {
    if (Locked()) return PurchaseSlot();
    auto* bench = TheWorld().Find<UIBench>();
    if (!ally && bench) bench->AskForAlly();
    if (!ally || !ally->CanInteract() || finger.heldSeconds >= clickSeconds) return;
    TheAllies().showAllyPopup->Raise({ally->GetAllySave(), ally->GetAllyData(), nullptr, nullptr, {}});
}

// ---- how it opens

void SlotPosition::WatchLock() {
    bool isForSale = slotLock->unlockType == SlotLock::UnlockType::Purchase, isByQuest = slotLock->unlockType == SlotLock::UnlockType::Quest;
    if (skeletalButton) {
        skeletalButton->SetActive(isForSale);
        skeletalButton->SetupOnClick([this] { PurchaseSlot(); });
    }
    if (lockQuestLevelText) {
        lockQuestLevelText->GetObject().SetActive(!isForSale);
        lockQuestLevelText->SetText(isByQuest ? LOC_Quest.Get(slotLock->quest) : LOC_Level.Get(slotLock->level));
    }
    if (isForSale) {
        GameBoxHelper::GetCurrency(slotLock->price.Currency)->AmountChangedEvent.Register(this, &SlotPosition::UpdatePriceVisual);
        CouponOrVideo::Watch({this, &SlotPosition::UpdatePriceVisual});
        return;
    }
    CheckThreshold();
}

void SlotPosition::CheckThreshold() {
    if (!Locked() || !slotLock->GetGate().Await({this, &SlotPosition::CheckThreshold})) return;
    slotLock->Unlock();
    OnUnlock();
}

void SlotPosition::UpdatePriceVisual() {
    if (!Locked() || !skeletalButton || slotLock->unlockType != SlotLock::UnlockType::Purchase) return;
    skeletalButton->ShowPrice(slotLock->price, slotLock->ADSCount(), KV_SkeletalButton::ButtonColor::Blue);
}

/// The payment may be a video that ends when this scene is gone: it counts all the same.
void SlotPosition::PurchaseSlot() {
    if (!Locked() || slotLock->unlockType != SlotLock::UnlockType::Purchase) return;
    slotLock->price.Buy([self = Ref<SlotPosition>(this), lock = slotLock] {
        bool isOpen = lock->Pay();
        if (self) isOpen ? self->OnUnlock() : self->UpdatePriceVisual();
    }, "use", "allies_section", fmt::format("slot_{}", index));
    GameBoxHelper::StartVibration(vibrationPurchase);
}

void SlotPosition::OnUnlock() {
    Statics<DesignEvents>().Design("allies:slot unlock:" + eventName, TheRun().Level());
    KV_AlertManager::AddAlert("Allies/Slot");
    UpdateVisual();
    RaiseIfSet(onUnlockSlot);
    KV_AudioHelper::Play(SFX_OnUnlockSlot);
}
