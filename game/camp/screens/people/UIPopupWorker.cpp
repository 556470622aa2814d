#include "game/camp/screens/people/UIPopupWorker.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/screens/people/UIWorker.h"

REGISTER(UIPopupWorker);

void UIPopupWorker::Show(UIWorker& card) {
    uiWorker = &card;
    openAnimation.Kill();
    GetObject().SetActive(true);
    auto& kind = TheAllies().roster->allies[card.Worker()->IndexAlly];
    AllyFaces::Show(*workerIcon, kind);
    allyNameText->SetText(kind->Name);
    allyBonus->SetText(card.Bonus());
    allyBonus->GetObject().SetActive(!card.Bonus().empty());
    noAllyBonus->GetObject().SetActive(card.Bonus().empty());
    openAnimation = Tween::Scale(panel->GetObject(), 1, 0.3f, Clock::Real).SetEase(Ease::OutBounce);
    isOpen = true;
    Follow();
    KV_AudioHelper::Play(soundOnOpenAny);
}

/// The popup stays above the card, as far as the window reaches.
void UIPopupWorker::Follow() {
    if (!uiWorker) return;
    Rect card = uiWorker->Get<Element>()->GetRect(), room = Get<Element>()->GetRect();
    Vector2 half = panel->GetSize() * panel->GetPixelsPerUnit() / 2.f;
    float x = std::clamp(card.x + card.width / 2, room.x + half.x, std::max(room.x + half.x, room.x + room.width - half.x));
    float y = std::min(card.y + card.height + half.y, room.y + room.height - half.y);
    panel->GetObject().SetPosition({x, y, 0});
}

void UIPopupWorker::Hide() {
    if (!isOpen) return;
    isOpen = false;
    KV_AudioHelper::Play(soundOnCloseAny);
    openAnimation.Kill();
    openAnimation = Tween::Scale(panel->GetObject(), 0, 0.3f, Clock::Real).SetEase(Ease::InBounce).OnComplete(this, [this] { GetObject().SetActive(false); });
}
