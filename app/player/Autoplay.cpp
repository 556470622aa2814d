#include "app/player/Autoplay.h"
#include "engine/data/Content.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/services/Service.h"
#include "engine/shared/SharedEvent.h"
#include "engine/system/Log.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/view/Screen.h"
#include "game/core/economy/KV_Currency.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/equipment/UIWeaponChange.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include "game/ui/tabs/SubtabButton.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/tabs/TabData.h"
#include <fmt/format.h>
#include <set>

// Seconds.
static constexpr float betweenTaps = 1 / 3.f, betweenChoices = 0.7f;  // in battle, and on screens, where a player looks first
static constexpr double staysAway = 60;     // away from a screen that he has just left
static constexpr double forgets = 300;      // a button that he has already tried
static constexpr double staysCurious = 45;  // between two rounds of trying something new

static constexpr int mostRepeats = 3;       // of a tap that changes no currency
static constexpr int triesAtOnce = 6;
static const std::set<std::string_view> callingColours = {"Green", "Orange", "Yellow", "Pink", "Purple"};

void Autoplay::Begin(const Habits& habits) {
    SceneObject& player = TheWorld().Create("Autoplay");
    TheWorld().Keep(player);
    auto& self = player.Add<Autoplay>();
    self.habits = habits;
    Hand::Get().refuses = [&self](const SceneObject& one) { return self.Refuses(one); };
    auto listen = [&](const char* event, auto does) { if (auto* found = Statics<Content>().Find<SharedVoidEvent>(event)) found->Register(&self, does); };
    listen("OnLevelLose", &Autoplay::LookForHelp);
    listen("OnLevelWin", [&self] { self.isInNeed = false; });
    Services::Script({.to = "store.buy", .failure = ServiceError::Refused});  // the scripted player never pays real money
}

// ---- what the scripted player sees

Autoplay::Buttons Autoplay::FindButtons() {
    return TheWorld().FindAll<Button>([](Button& one) { return one.IsInteractable() && !BackKey::IsOn(one.GetObject()) && !one.Get<KV_SkeletalIAPButton>(); });
}

/// All visible red dots. They have a text, and lie on a button, or beside it at its rim.
Autoplay::Dots Autoplay::FindDots() {
    auto dotOf = [](const Label& count) {
        Element* dot = count.GetElement().GetParent();
        return dot && dot->GetSurface().name == "badge" && dot->IsVisible() && dot->GetAlpha() != 0 ? dot : nullptr;
    };
    Dots dots;
    for (Label* count : TheWorld().FindAll<Label>(dotOf)) dots.push_back(dotOf(*count));
    return dots;
}

static bool HasDot(const Button& button, const std::vector<Element*>& dots) {
    const SceneObject *object = &button.GetObject(), *around = object->GetParent() ? object->GetParent() : object;
    return std::ranges::any_of(dots, [&](Element* dot) {
        return dot->GetObject().IsWithin(*object) || (dot->GetObject().IsWithin(*around) && dot->Overlaps(*button.Get<Element>()));
    });
}

/// Whether a blue button is one that usually offers a video for a reward, and now takes a coupon instead. It still counts as lit.
static bool TakesCoupons(const Button& button) {
    auto namesCoupons = [](auto* label) { return label->GetText().find("Coupon") != std::string::npos; };
    return button.GetColour() == "Blue" && std::ranges::any_of(button.GetObject().GetAllInChildren<Label>(), namesCoupons);
}

static bool IsCalling(const Button& button) { return callingColours.contains(button.GetColour()) || TakesCoupons(button); }

Autoplay::Buttons Autoplay::FindLit(Buttons buttons, const Dots& dots) {
    std::erase_if(buttons, [&](Button* one) { return !IsCalling(*one) && !HasDot(*one, dots); });
    return buttons;
}

static bool LeadsHere(const Button& button) {
    auto *tab = button.Get<TabButton>();
    auto *page = button.Get<SubtabButton>();
    return (tab && tab->tabData->IsOpen()) || (page && page->TabData() && page->TabData()->IsOpen());
}

/// A hash that identifies a button: of its path, and of the places among siblings, since the rows of a list have the same path.
Autoplay::Identity Autoplay::Identify(const Button& button) {
    Identity identity = 0;
    auto add = [&](std::size_t part) { identity = (identity ^ part) * 0x9E3779B97F4A7C15u; identity ^= identity >> 32; };
    for (const SceneObject* one = &button.GetObject(); one; one = one->GetParent()) {
        add(std::hash<std::string>()(one->name));
        if (one->GetParent()) add(std::size_t(one->GetSiblingIndex()));
    }
    return identity;
}

/// Leaves out buttons that lead to the open section, or from which the player has just come back. If their red dot has never gone
/// out since, he can do no more there, and stays away for longer.
Autoplay::Buttons Autoplay::FindFresh(Buttons buttons, const Dots& dots) {
    std::erase_if(buttons, [&](Button* one) {
        auto known = seen.find(Identify(*one));
        if (LeadsHere(*one) || known == seen.end()) return LeadsHere(*one);
        Seen& memory = known->second;
        bool hasDot = HasDot(*one, dots);
        memory.hasCalledSince &= hasDot;
        double since = Time::Unscaled() - (hasDot ? std::max(memory.left, memory.tapped) : memory.left);
        return since < (memory.hasCalledSince ? forgets : staysAway);
    });
    return buttons;
}

/// The buttons that he hasn't tried for long, nor any with the same path.
Autoplay::Buttons Autoplay::FindStrange(Buttons buttons) const {
    std::erase_if(buttons, [&](Button* one) {
        auto known = tried.find(one->GetObject().GetPath());
        return known != tried.end() && Time::Unscaled() - known->second < forgets;
    });
    return buttons;
}

// ---- what the scripted player does

/// Whether the button would change the hero's weapon for a worse one.
static bool IsWorseWeapon(const SceneObject& button) {
    if (!button.Get<UIWeaponChange>() || !TheHero().equippedWeapon->View()) return false;
    WeaponSet first = WeaponManager::Primary(), second = WeaponManager::Secondary(), inHand = TheHero().equippedWeapon->View()->Weapon;
    return WeaponManager::Compare(inHand, inHand == first ? second : first) >= 1;
}

/// What the player never taps. During a tutorial he refuses less, as it insists on what it shows.
bool Autoplay::Refuses(const SceneObject& button) {
    bool isTaught = TheBattle().inTutorial->GetValue();
    return habits.Avoids(button) || (!isTaught && (IsWorseWeapon(button) || savings.AreNeededFor(button) || (isInNeed && button.name == "BuyIncome")));
}

/// After a lost level: looks into all screens again, since there may be something new to upgrade.
void Autoplay::LookForHelp() {
    isInNeed = true;
    for (auto& [_, one] : seen) one.left = -1e9;
}

struct Wallets {
    std::vector<KV_Currency*> all = Statics<Content>().All<KV_Currency>();
};

static std::vector<double> LookIntoPurse() {
    std::vector<double> amounts;
    for (auto* wallet : Statics<Wallets>().all) amounts.push_back(wallet->Value());
    return amounts;
}

void Autoplay::Remember(const Button& button) {
    const std::string path = button.GetObject().GetPath();
    const Identity identity = Identify(button);
    if (!tried.contains(path)) {  // never tapped before: this is progress
        deadEnd.Note();
        Log::Info("[Autoplay] after {:.0f} s he finds {}", Time::Unscaled(), path);
    }
    tried[path] = Time::Unscaled();
    Seen& memory = seen[identity];
    auto before = std::exchange(memory.purse, LookIntoPurse());
    memory.repeats = memory.purse == before && (latestIdentity == identity || memory.trip == trip) ? memory.repeats + 1 : 0;
    memory.tapped = Time::Unscaled();
    memory.hasCalledSince = true;
    memory.trip = trip;
    if (memory.repeats > mostRepeats) memory.left = Time::Unscaled();
    latestIdentity = identity;
}

bool Autoplay::TapOneOf(Buttons buttons) {
    std::vector<std::pair<double, Button*>> byLatestTap;
    for (Button* one : buttons)
        if (!Contains(outOfReach, one)) byLatestTap.emplace_back(seen[Identify(*one)].tapped, one);
    std::ranges::stable_sort(byLatestTap, {}, &std::pair<double, Button*>::first);
    for (auto& [_, one] : byLatestTap) {
        if (!Hand::Get().Tap(one->GetObject())) {
            outOfReach.push_back(one);
            continue;
        }
        Remember(*one);
        if (one->Get<TabButton>()) while (!way.empty()) RememberLeaving();  // a tab leads from section to section, so all others are left
        latest = one;
        hasTapped = true;
        wasFree = DeadEnd::IsRoadFree();
        if (way.empty()) hasLeftRoad = wasFree;
        way.push_back(latestIdentity);
        return true;
    }
    return false;
}

/// Updates the `way` after the last tap. If all is as before, the tap led nowhere; if the button is gone with its window, such as
/// "Confirm", it led back.
void Autoplay::LookWhereItLed() {
    if (!std::exchange(hasTapped, false) || way.empty()) return;
    bool isThere = latest && latest->GetObject().IsActive(), isFree = DeadEnd::IsRoadFree();
    if ((wasFree && isFree) || (isThere && Hand::FindPlace(latest->GetObject()) && wasFree == isFree)) {
        way.pop_back();
    } else if (!isThere && !wasFree) {
        way.pop_back();
        RememberLeaving();
    }
}

void Autoplay::ReturnToRoad() {
    if (!way.empty() && hasLeftRoad) seen[way.front()].left = Time::Unscaled();
    way.clear();
    ++trip;
}

void Autoplay::RememberLeaving() {
    if (way.empty()) return;
    seen[way.back()].left = Time::Unscaled();
    way.pop_back();
}

bool Autoplay::GoBack() {
    BackKey* wayOut = BackKey::FindTop();
    if (!wayOut || !Hand::Get().Tap(wayOut->GetObject())) return false;
    RememberLeaving();
    return true;
}

bool Autoplay::UseMoves(PlayerMove::Turn turn) {
    for (auto& move : PlayerMove::GetAll()) {
        auto before = moved.find(move.about);
        if (move.turn != turn || (before != moved.end() && Time::Unscaled() - before->second < move.secondsBetween)) continue;
        if (!move.does(Hand::Get())) continue;
        moved[move.about] = Time::Unscaled();
        if (turn == PlayerMove::Turn::Last) RememberLeaving();
        return true;
    }
    return false;
}

void Autoplay::Fight() {
    if (habits.taps != "never") Hand::Get().TapAt(Screen::GetSize() * Vector2(0.5f, 0.6f));
}

void Autoplay::TakeTurn() {
    outOfReach.clear();
    LookWhereItLed();
    habits.PassQuests();
    bool isFree = DeadEnd::IsRoadFree();
    if (isFree) ReturnToRoad();
    if (!std::exchange(hasFought, !hasFought) && isFree) return Fight();  // every other tap is for the battle
    if (UseMoves(PlayerMove::Turn::First)) return;
    Dots dots = FindDots();
    Buttons buttons = FindButtons(), fresh = FindFresh(buttons, dots);
    if (TapOneOf(FindLit(fresh, dots)) || (!isFree && GoBack())) return;
    if (Time::Unscaled() > curiousAt) {
        curiosity = triesAtOnce;
        curiousAt = Time::Unscaled() + staysCurious;
    }
    if (curiosity > 0 && TapOneOf(FindStrange(fresh))) {
        --curiosity;
        return;
    }
    if (isFree) return Fight();
    if (UseMoves(PlayerMove::Turn::Last) || TapOneOf(buttons)) return;
    Hand::Get().TapAt(Screen::GetSize() * 0.5f);  // some screens close by a tap anywhere
}

void Autoplay::OnFrame() {
    sinceTap += Time::UnscaledDelta();
    if (Hand::Get().IsBusy()) return;
    if (sinceTap < betweenTaps || (sinceTap < betweenChoices && !DeadEnd::IsRoadFree())) {
        if (habits.taps == "always" && DeadEnd::IsRoadFree()) Fight();
        return;
    }
    sinceTap = 0;
    TakeTurn();
    deadEnd.Watch();
}
