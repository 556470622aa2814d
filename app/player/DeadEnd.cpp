#include "app/player/DeadEnd.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/shared/SharedEvent.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pointer/Hand.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/Screen.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/ui/tabs/Tab.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/UIWindow.h"

DeadEnd::DeadEnd() {
    auto noteOnRoad = [this] { if (Time::Unscaled() - latest > 1 && IsRoadFree()) Note(); };
    for (auto* event : {"OnZombieDie", "OnCommonBossDie", "OnBossDie", "OnLevelStart"})
        if (auto* found = Statics<Content>().Find<SharedVoidEvent>(event)) found->Register(this, noteOnRoad);
    for (auto* wallet : Statics<Content>().All<KV_Currency>())
        wallet->SpentEvent.Register(this, [this](double) { Note(); });  // a rich player spends for minutes
}

struct Sections {
    std::vector<TabData*> all = Statics<Content>().All<TabData>();  // found once, since IsRoadFree is called all the time
};

/// Checks the sections, too: some leave the road in view, or show something else behind them.
bool DeadEnd::IsRoadFree() {
    return std::ranges::none_of(Statics<Sections>().all, &TabData::IsOpen) && !Pointer::IsOverInterface(Screen::GetSize() * Vector2(0.5f, 0.6f));
}
void DeadEnd::Note() { latest = Time::Unscaled(); }

void DeadEnd::Watch() {
    if (Time::Unscaled() - latest < patience || std::exchange(hasSpoken, true)) return;
    Log::Error("stuck in {}", DescribePlace());
    Application::Get().Quit();
}

/// The window, section or canvas that an object belongs to.
static const SceneObject& FindScreen(const SceneObject& part) {
    const SceneObject* found = &part;
    for (const SceneObject* above = &part; above; above = above->GetParent()) {
        found = above;
        if (above->Get<UIWindow>() || above->Get<Tab>() || above->Get<Canvas>()) break;
    }
    return *found;
}

/// Describes the state of the battle: where hero and enemies are, and what may hold them up.
static std::string DescribeBattle() {
    auto* hero = TheWorld().Find<PlayerController>();
    if (!hero) return "a scene without a battle";
    float at = hero->GetObject().GetPosition().z;
    std::string all = fmt::format("the battle of level {}: nobody falls any more; hero {}", TheRun().Level(), EnumName(hero->CurrentState()));
    if (TheBattle().inTutorial->GetValue()) all += ", held by a tutorial";
    if (Time::Delta() <= 0) all += ", paused";
    for (auto* enemy : TheWorld().FindAll<EnemyController>()) {
        if (enemy->Died()) continue;
        auto& object = enemy->GetObject();
        all += fmt::format("; {} {} {:.0f} m ahead", object.name, EnumName(enemy->CurrentState()), object.GetPosition().z - at);
    }
    return all;
}

std::string DeadEnd::DescribePlace() {
    Ref<Element> top = Pointer::TopAt(Screen::GetSize() * 0.5f);
    if (!top) return DescribeBattle();
    const SceneObject& screen = FindScreen(top->GetObject());
    std::string leadsNowhere, outOfReach;
    for (Button* button : screen.GetAllInChildren<Button>()) {
        if (!button->IsInteractable()) continue;
        if (Hand::CanReach(button->GetObject())) leadsNowhere += " " + button->GetName();
        else outOfReach += "; " + button->GetName() + " " + Hand::WhyNot(button->GetObject());
    }
    return screen.name + ": " + (leadsNowhere.empty() ? "nothing here can be touched" : "these lead nowhere:" + leadsNowhere) + outOfReach;
}
