// Shows what a supply held, kind by kind, and offers the next one.
#pragma once
#include "engine/data/Template.h"
#include "game/economy/supplies/SupplyDropData.h"
#include "engine/text/Texts.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/ui/windows/UIWindow.h"

class Element;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class ScrollView;
class Toggle;
class WeaponData;
enum class Rarity;

/// Equal cards are one with their number.
struct SupplyFind {
    WeaponSet weapon{};
    int amount = 0;
    bool isNew = false;  // the player had none before
};

class UISupplyDrop : public Component {
public:
    Needed<SceneObject> body;
    Needed<Element> background;
    Needed<Picture> icon;
    Needed<Label> nameText, textAmount, cardsText;
    Needed<Picture> cardsBar;            // on the way to the weapon's next level
    Needed<SceneObject> newMark;

    void Setup(const SupplyFind&);
    void Show();
    void CollectAnimation(Vector3 target, float time);
    ::Rarity Rarity() const { return rarity; }

    FIELDS(UISupplyDrop, Component, body, background, icon, nameText, textAmount, cardsText, cardsBar, newMark)

private:
    ::Rarity rarity{};
};

class UIPopupSupply : public UIWindow {
public:
    Needed<Template> templateSupplyDrop;
    Needed<SceneObject> contentSupply, buttons;
    Needed<ScrollView> scroll;           // follows the cards as they appear
    Needed<KV_SkeletalButton> closeButton, openAnotherButton, stopButton;
    Needed<Toggle> automatically;       // goes on by itself
    Ref<SceneObject> targetAnimation;   // where collected cards fly to
    LocalizedString LOC_Free;
    float timeBetween = 0.16f, timeCollect = 0.6f;
    Ref<KV_SoundSet> normalSupply, epicSupply, legendarySupply, supplyOpen, supplyCollect;
    Needed<SupplyDropDataEvent> requestShowDrop;
    Ref<SharedEvent<Ref<WeaponData>>> onNewWeapon;  // the rarest that the player did not have before

    void Show(const SupplyDropData&);
    void OnClickCollect();
    void OnClickOpenAnother();
    void StopAutomatically();

    FIELDS(UIPopupSupply, UIWindow, templateSupplyDrop, contentSupply, buttons, scroll, closeButton, openAnotherButton, stopButton, automatically,
           targetAnimation, LOC_Free, timeBetween, timeCollect, normalSupply, epicSupply, legendarySupply, supplyOpen, supplyCollect,
           requestShowDrop, onNewWeapon)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    Routine Reveal();
    void Collect(std::function<void()> then);
    void Purchase();
    void UpdateOpenAnotherText();
    UISupplyDrop& GetCard(std::size_t place);

    static std::vector<SupplyFind> Gather(const std::vector<WeaponSet>&);
    void FindNewWeapon(const std::vector<SupplyFind>&);

    std::vector<Ref<UISupplyDrop>> warmedSupplies;
    Ref<WeaponData> newWeapon;
    std::size_t activeCount = 0;
    Routines::Id reveal{};
    bool collected = true, automaticallyOn = false;
};
