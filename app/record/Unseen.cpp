/*
 * Finds what a game has to offer but a run never showed. Each Kind holds two sets of names, all
 * and met, and prints those of the first that are missing from the second. Screens, enemies and
 * places are collected by looking around during play; templates, weapons and operations are worked
 * out only when Print is called.
 */
#include "app/record/Unseen.h"
#include "engine/data/Content.h"
#include "engine/data/NodePlan.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/enemies/EnemyController.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/UIWindow.h"
#include <cstdio>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <regex>

// Fills in what is known beforehand and returns the component, so that the caller can print it
// later. Windows are missing here: they join in OnFrame.
Unseen& Unseen::Begin() {
    SceneObject& object = TheWorld().Create("Unseen");
    TheWorld().Keep(object);
    auto& unseen = object.Add<Unseen>();
    for (auto& [name, _] : EnumNames<EnemyClass>()) unseen.enemies.all.emplace(name);
    for (auto* place : Statics<Content>().All<Landscape>()) unseen.places.all.insert(place->name);
    for (auto* tab : Statics<Content>().All<TabData>()) unseen.screens.all.insert(tab->name);
    return unseen;
}

// Looks twice a second in unscaled time, so something that appears and vanishes between two looks
// can be missed.
void Unseen::OnFrame() {
    untilLook -= Time::UnscaledDelta();
    if (untilLook > 0) return;
    untilLook = 0.5f;
    for (auto* window : TheWorld().FindAll<UIWindow>(true)) {
        // A window is listed once it is found in the world, open or not. One that was never
        // created therefore isn't reported.
        screens.all.insert(window->GetName());
        if (window->IsOpen()) screens.met.insert(window->GetName());
    }
    for (auto* tab : Statics<Content>().All<TabData>()) if (tab->IsOpen()) screens.met.insert(tab->name);
    // Enemies are matched by object name with the names of EnemyClass. Other names do no harm, as
    // Print goes through all only.
    for (auto* enemy : TheWorld().FindAll<EnemyController>()) enemies.met.insert(enemy->GetObject().name);
    if (auto& place = Surroundings::Get().GetLandscape()) places.met.insert(place->name);
}

Unseen::Kind Unseen::FindTemplates() {
    Kind templates;
    for (auto* one : Statics<Content>().All<Template>()) templates.all.insert(one->name);
    templates.met = Statics<UsedTemplates>().names;
    return templates;
}

Unseen::Kind Unseen::FindWeapons() {
    Kind weapons;
    // Without the manager both sets stay empty, which prints as 0 of 0.
    if (!WeaponManager::HasInstance()) return weapons;
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons()) {
        weapons.all.emplace(EnumName(weapon));
        if (EquipmentsManager::HaveWeapon(weapon)) weapons.met.emplace(EnumName(weapon));
    }
    return weapons;
}

/// Finds the operations that no content calls. They are told apart by name only: those of two classes with the same name count as
/// one.
Unseen::Kind Unseen::FindOperations() {
    Kind operations;
    Names wired;
    // Captures the word after the last dot: "Hud.Shop.Open" gives Open. Space around the colon may
    // include line breaks, which is why files are read whole and not by line.
    static const std::regex call(R"re("call"\s*:\s*"[^"]*\.(\w+)")re");
    for (auto& file : std::filesystem::recursive_directory_iterator(Application::Get().GetOptions().content)) {
        if (file.path().extension() != ".json") continue;
        std::ifstream in(file.path());
        std::string text(std::istreambuf_iterator<char>(in), {});
        for (std::sregex_iterator at(text.begin(), text.end(), call), end; at != end; ++at) wired.insert((*at)[1]);
    }
    std::map<std::string_view, std::vector<std::string_view>> owners;  // also derived classes
    for (auto& [typeName, type] : Types())
        for (auto& operation : type->operations) owners[operation.name].push_back(typeName);
    for (auto& [name, types] : owners) {
        // With a single owner the class is shown too, as in Shop.Open. With several, one call
        // marks the bare name as met for all of them.
        std::string shown = types.size() == 1 ? fmt::format("{}.{}", types[0], name) : std::string(name);
        operations.all.insert(shown);
        if (wired.contains(name)) operations.met.insert(shown);
    }
    return operations;
}

// With A, B and C in all, and A and D in met, it prints 2 of 3: B C. D is ignored.
void Unseen::Kind::Print(const char* title) const {
    std::string missing;
    int count = 0;
    for (auto& name : all)
        if (!met.contains(name)) {
            missing += " " + name;
            ++count;
        }
    std::printf("unseen_%s: %d of %zu:%s\n", title, count, all.size(), missing.c_str());
}

void Unseen::Print() const {
    screens.Print("screens");
    FindTemplates().Print("templates");
    FindWeapons().Print("weapons");
    enemies.Print("enemies");
    places.Print("places");
    FindOperations().Print("operations");
}
