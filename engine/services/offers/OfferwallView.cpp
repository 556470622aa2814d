/*
 * Puts the state of Offerwall and RewardCenter on the screen and hands the player's taps back to
 * them. Whether the wall or the floating button is visible is read anew in every frame, while rows
 * are filled when the offers change or the reward centre opens. A row keeps its offer's name, not
 * a pointer, and looks it up in the content again when it is tapped.
 */
#include "engine/services/offers/OfferwallView.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/services/offers/Offerwall.h"
#include "engine/services/offers/RewardCenter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/view/Screen.h"

REGISTER(OfferRow);
REGISTER(OfferRows);
REGISTER(OfferwallView);
REGISTER(RewardCenterView);

void ShowOfferView(std::string_view name, Ref<SceneObject>& view) {
    auto* look = Statics<Content>().Find<Template>(name);
    // Without such a template `view` stays as it is, so a later call tries again.
    if (view || !look) return;
    view = &look->Instantiate();
    TheWorld().Keep(*view);
}

// ---- rows

void OfferRow::Show(const OpenOffer& shown) {
    auto* known = shown.Find();
    GetObject().SetActive(known);
    if (!known) return;
    offer = shown.offer;
    icon->SetIcon(known->icon);
    title->SetText(shown.GetTitle());
    ingots->SetText(FillText(ingotsText, known->ingots));
    if (count) count->SetText(fmt::format("{}/{}", shown.at, known->goal));
    // With 3 of 4 done the bar is filled to 0.75; an integer division would give 0.
    if (bar) bar->SetFill(float(shown.at) / float(known->goal));
    if (go) go->GetObject().SetActive(!shown.IsPaid() && !known->go.IsEmpty());
    if (done) done->SetActive(shown.IsPaid());
}

void OfferRow::Go() {
    if (auto* known = Statics<Content>().Find<WallOffer>(offer)) Statics<Offerwall>().Follow(*known);
}

void OfferRows::Show(const std::vector<OpenOffer>& all) {
    while (rows.size() < all.size()) rows.emplace_back(row->Instantiate(&GetObject()).Get<OfferRow>());
    // Rows are reused and never removed: with 4 rows and 2 offers, the last two are switched off.
    for (std::size_t i = 0; i < rows.size(); ++i)
        if (i < all.size()) rows[i]->Show(all[i]);
        else rows[i]->GetObject().SetActive(false);
    if (whenEmpty) whenEmpty->SetActive(all.empty());
}

// ---- the wall

void OfferwallView::OnCreate() { Statics<Offerwall>().OnChange.Register(this, &OfferwallView::Refresh); }
void OfferwallView::Refresh() {
    if (Statics<Offerwall>().IsShown()) offers->Show(Statics<Offerwall>().GetOffers());
}
void OfferwallView::OnFrame() { panel->SetActive(Statics<Offerwall>().IsShown()); }
void OfferwallView::Close() { Statics<Offerwall>().Close(); }

// ---- the reward centre

void RewardCenterView::OnEnable() {
    panel->SetActive(false);
    floating->SetActive(false);
}

void RewardCenterView::OnFrame() {
    auto& center = Statics<RewardCenter>();
    floating->SetActive(center.IsButtonVisible() && !center.IsScreenOpen());
    if (!floating->IsActive()) return;
    floating->Get<Canvas>()->SetOrder(center.GetButtonOrder());
    Rect rect = floating->Get<Element>()->GetRect();
    // The place is a share of the screen, and half the button's size leads from its corner to its
    // middle: (0.5, 0) on 1000 by 2000 with a button of 200 by 100 gives (600, 50).
    floating->SetPosition(Vector3(center.GetButtonPlace() * Screen::GetSize() + Vector2(rect.width, rect.height) * 0.5f, 0));
}

void RewardCenterView::SetOpen(bool to) {
    auto& center = Statics<RewardCenter>();
    if (center.IsScreenOpen() == to) return;
    center.SetScreenOpen(to);
    panel->SetActive(to);
    if (to) {
        paid->Show(Statics<Offerwall>().GetPaid());
        total->SetLocalized(totalText, Statics<Offerwall>().GetIngotsSoFar());
    }
    // Comes last, so whoever reads the variable finds the service and the panel already switched.
    isShowing->SetValue(to);
}
