#include "app/Autoplay.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/view/Screen.h"
#include "game/hero/equipment/UIEquipments.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"

static constexpr double secondsBetweenRounds = 90;
/// One tap each, where the button is there and can be pressed.
static constexpr std::string_view weaponRound[] = {"Hero", "Open", "Collect", "GoOn", "Open", "Collect", "GoOn", "UpgradeAll", "best weapon", "Equip", "Yes", "Close"};

void Autoplay::Begin() {
    SceneObject& player = TheWorld().Create("Autoplay");
    TheWorld().Keep(player);
    player.Add<Autoplay>();
}

static Button* FindButton(std::string_view name) {
    for (Button* button : TheWorld().FindAll<Button>())
        if (button->GetName() == name && button->IsInteractable()) return button;
    return nullptr;
}

/// The first of these that is there and can be pressed. Of equal ones he takes them in turns.
Button* Autoplay::FindWanted() const {
    if (TheWorld().Find<UIEquipments>()) return FindButton("Hero");  // back to the road
    static const std::vector<std::vector<std::string_view>> wishes = {{"GoOn"}, {"NextLevel", "TryAgain"}, {"BuyAttack", "BuyHealth", "BuyIncome"}};
    for (auto& wish : wishes) {
        std::size_t first = std::size_t(Time::Frame() / 9);
        for (std::size_t i = 0; i < wish.size(); ++i)
            if (Button* button = FindButton(wish[(first + i) % wish.size()])) return button;
    }
    return nullptr;
}

Button* Autoplay::FindBestWeapon() const {
    UIWeaponEquipment* best = nullptr;
    auto strength = [](WeaponSet weapon) { return WeaponManager::GetPlayerDPS(weapon); };
    for (auto* card : TheWorld().FindAll<UIWeaponEquipment>())
        if (EquipmentsManager::HaveWeapon(card->Weapon()) && (!best || strength(card->Weapon()) > strength(best->Weapon()))) best = card;
    return best && best->Weapon() != WeaponManager::Primary() ? best->button.Get() : nullptr;
}

Button* Autoplay::FindOnRound() {
    std::string_view step = weaponRound[roundStep++];
    if (roundStep == std::size(weaponRound)) roundStep = 0, nextRound = Time::Unscaled() + secondsBetweenRounds;
    return step == "best weapon" ? FindBestWeapon() : FindButton(step);
}

void Autoplay::OnFrame() {
    untilTap -= Time::UnscaledDelta();
    if (untilTap > 0) return;
    bool isOnRound = Time::Unscaled() >= nextRound;
    untilTap = isOnRound ? 2.5f : 0.3f;  // screens take a while to open
    Button* wanted = isOnRound ? FindOnRound() : FindWanted();
    if (isOnRound && !wanted) return;
    Statics<Input>().Tap(wanted ? wanted->Get<Element>()->GetMiddle() : Screen::GetSize() * Vector2(0.5f, 0.6f));
}
