#include "game/hero/screens/UIHero.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/state/RestartLater.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/battle/HeroChoice.h"
#include "game/hero/screens/UIHeroSelect.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/training/HeroTree.h"
#include "game/store/StoreBoard.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIHero);

void UIHero::OnTabStart() {
    heroCards->ResetReferences();
    for (int i = 0; i < int(TheHero().heroes->View().size()); ++i) {
        auto* card = templateHeroSelect->Instantiate(contentHeroButtons.Get()).Get<UIHeroSelect>();
        card->Setup(*GetHero(i), [this, i] { SelectHero(i); });
        GetHero(i)->Register(card, [this, card, i] {
            card->SetLocked(false);
            if (IsOpen() && i == selectedHero) SelectHero(i);
        });
        if (GetHero(i)->Locked()) heroCards->SetObject(&card->GetObject());
        buttonsSelect.emplace_back(card);
    }
    nextButton->onClick.Register(this, [this] { SelectHero(selectedHero + 1); });
    previousButton->onClick.Register(this, [this] { SelectHero(selectedHero - 1); });
    equipButton->SetupOnClick([this] { AskToEquip(); });
    obtainButton->SetupOnClick([this] { Obtain(); });
    trainingButton->onClick.Register(this, [this] { TheHero().heroToTrain->SetValue(GetHero(selectedHero)); trainingTab->RequestOpen(); });
}

void UIHero::OnOpen() { ShowHero(TheHero().currentHero->GetValue()); }

void UIHero::OnClose() {
    KV_AlertManager::See("Hero/Heroes");
    TheInterface().endHeroPreview->Raise();
}

void UIHero::SelectHero(int index) {
    ShowHero(index);
    GameBoxHelper::StartVibration(vibrationSelect);
    KV_AudioHelper::Play(GetHero(selectedHero)->SFX_Selected);
}

void UIHero::ShowHero(int index) {
    selectedHero = std::clamp(index, 0, int(buttonsSelect.size()) - 1);
    const HeroData& hero = *GetHero(selectedHero);
    ShowWords(hero);
    for (int i = 0; i < int(buttonsSelect.size()); ++i) {
        buttonsSelect[i]->SetSelected(i == selectedHero);
        buttonsSelect[i]->SetEquipped(i == TheHero().currentHero->GetValue());
        buttonsSelect[i]->SetLocked(GetHero(i)->Locked());
    }
    UIRenderObjectData picture = hero.RenderMenuData;
    picture.AmbientColorBlack = hero.Locked();
    TheInterface().showHeroPreview->Raise(picture);
    ShowButtons(hero);
    ShowTraining();
}

void UIHero::ShowWords(const HeroData& hero) {
    heroNameText->SetLocalized(hero.Name);
    sayingText->SetLocalized(hero.Background);
    storyTitle->SetLocalized(hero.Name);
    storyText->SetLocalized(hero.Story);
    rankText->SetText(UIHeroSelect::GetRankText(hero.Rank));
    rankButton->SetColour(UIHeroSelect::GetRankColour(hero.Rank));
    knackNameText->SetLocalized(hero.KnackName);
    knackDescriptionText->SetLocalized(hero.KnackDescription, hero.GetKnackPercent());
    knackIcon->SetSprite(hero.KnackIcon);
    ShowStrength(hero);
}

void UIHero::ShowStrength(const HeroData& hero) {
    auto valueNow = [](const StatValueData& value, UpgradeType stat) { return value.GetValue(UpgradeManager::GetLevel(stat) - 1); };
    attackText->SetText(KV_KiloFormat::FormatStrength(double(skills->CalcTotalDamage(valueNow(*hero.AttackValueConfiguration, UpgradeType::Attack), &hero))));
    healthText->SetText(KV_KiloFormat::FormatStrength(double(skills->CalcTotalHealth(valueNow(*hero.HealthValueConfiguration, UpgradeType::Health), &hero))));
}

void UIHero::ShowButtons(const HeroData& hero) {
    bool isEquipped = selectedHero == TheHero().currentHero->GetValue();
    previousButton->SetInteractable(selectedHero > 0);
    nextButton->SetInteractable(selectedHero + 1 < int(buttonsSelect.size()));
    infoButton->SetInteractable(!hero.Locked());
    equippedText->SetActive(isEquipped);
    equipButton->SetActive(!isEquipped);
    equipButton->SetButtonColor(hero.Locked() ? KV_SkeletalButton::ButtonColor::Grey : KV_SkeletalButton::ButtonColor::Blue);
    obtainButton->SetActive(hero.Locked());
}

void UIHero::AskToEquip() {
    int wanted = selectedHero;
    if (GetHero(wanted)->Locked()) return;
    TheInterface().openConfirm->Raise({.Title = popupConfirmTitle.Get(GetHero(wanted)->Name.Get(), TheRun().Level()),
                                       .Description = "hero.PlayAbout"_text.Get(),
                                       .PositiveButton = "hero.Play"_text.Get(),
                                       .NegativeButton = "hero.NotNow"_text.Get(),
                                       .PositiveAction = [self = Ref(this), wanted] { if (self) self->Equip(wanted); }});  // the section may have closed
}

/// The chosen hero takes over when the level begins anew; until then this page has closed.
void UIHero::Equip(int index) {
    if (auto* choice = TheWorld().Find<HeroChoice>()) choice->TakeOverLater(index);
    RestartLevelLater();
    tabData->RequestClose();
}

/// Opens the page where the selected hero can be had: the second one is a gift for patience, all others are in the store.
void UIHero::Obtain() {
    if (selectedHero != 1) return TheStore().openStore->Raise("Heroes");
    tabData->RequestClose();
    openResilience->Raise();
}

/// Shows what the hero learns at the moment, and for how long. For a locked hero the row is only invisible: what is above stays in place.
void UIHero::ShowTraining() {
    const HeroData& hero = *GetHero(selectedHero);
    auto tree = hero.TrainingTree;
    groupButtonsTrain->SetActive(!trainingTab->IsLocked());
    Element::Of(*groupButtonsTrain)->SetVisible(!hero.Locked());
    trainingButton->SetInteractable(tree && tree->Data);
    std::string node = tree && tree->Data ? tree->Data->Purchases.IsAnyTraining() : "";
    skillProgress->SetActive(!node.empty());
    if (node.empty()) return;
    passiveSkillName->SetText(tree->GetSkillName(node));
    remainingTime->SetText(Utility::ShortTime(tree->Data->Purchases.Find(node)->RemainingTrainingTime() * 60));
}

void UIHero::OnFrame() {
    if (!IsOpen() || !contUpdate.IsDue()) return;
    ShowTraining();
    ShowStrength(*GetHero(selectedHero));  // he may have finished a level of training
}
