// The board of the interface, TheInterface(): values that say what is open, and events with which any class shows or hides something.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class UIWindow;
enum class HapticType;
enum class WeaponSet;
struct CanvasEnablesData;
struct PopupConfirmData;
struct UIRenderObjectData;
struct UIRenderWeaponData;

class InterfaceBoard : public ConfigAsset {
public:
    // ---- windows
    Usual<SharedBool> anyWindowIsOpen;  // a window or the pause menu is open
    Usual<SharedEvent<Ref<UIWindow>>> onOpenWindow, onCloseWindow;
    Usual<SharedEvent<PopupConfirmData>> openConfirm;  // asks the player: yes or no
    Usual<SharedVoidEvent> closeConfirm;

    // ---- the bar of sections
    Usual<SharedBool> navigationClosed;  // the bar is out of sight
    Usual<SharedBool> anySectionIsOpen;  // a section is open, and the battle waits
    Usual<SharedVoidEvent> openNavigation, closeNavigation;
    Usual<SharedVoidEvent> onCloseTabs;  // no section is open any more

    // ---- loading sign, fades and canvases
    Usual<SharedVoidEvent> showLoading, hideLoading;
    Usual<SharedFloatEvent> requestFadeIn, requestFadeOut;  // with the seconds that it takes
    Usual<SharedEvent<CanvasEnablesData>> switchCanvases;

    // ---- stages, on which figures turn: each has an event that shows something, and one that ends it
    Usual<SharedEvent<UIRenderObjectData>> showHeroPreview, showEnemyPreview, showRewardObject;
    Usual<SharedVoidEvent> endHeroPreview, endEnemyPreview, hideRewardObject;
    Usual<SharedEvent<UIRenderWeaponData>> showWeapon;
    Usual<SharedVoidEvent> endWeapon;
    Usual<SharedEvent<WeaponSet>> showHeroWith;  // the hero, with that weapon in his hand
    Usual<SharedVoidEvent> endHeroPicture;

    // ---- music and vibration
    Usual<SharedVoidEvent> stopBackgroundSound;  // ends the music of a section or a side game: the usual one follows
    Usual<SharedEvent<HapticType>> requestVibration;

    FIELDS(InterfaceBoard, ConfigAsset, anyWindowIsOpen, onOpenWindow, onCloseWindow, openConfirm, closeConfirm,
           navigationClosed, anySectionIsOpen, openNavigation, closeNavigation, onCloseTabs, showLoading, hideLoading, requestFadeIn, requestFadeOut,
           switchCanvases, showHeroPreview, showEnemyPreview, showRewardObject, endHeroPreview, endEnemyPreview, hideRewardObject,
           showWeapon, endWeapon, showHeroWith, endHeroPicture, stopBackgroundSound, requestVibration)
};
const InterfaceBoard& TheInterface();
