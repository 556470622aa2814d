#include "game/level/run/LevelBossSpawData.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureModel.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "game/level/LevelShared.h"

void LevelBossSpawData::Loading::CountDown() {
    if (--left > 0) return;
    isLoaded = true;
    for (auto& call : std::exchange(waiting, {})) call();  // each may call Init() again
}

void LevelBossSpawData::Init(std::function<void()> ready) {
    if (IsLoaded()) {
        if (ready) ready();
        return;
    }
    const bool isNew = !loading;
    if (isNew) loading = std::make_shared<Loading>();
    if (ready) loading->waiting.push_back(std::move(ready));
    if (isNew) LoadAll();
}

void LevelBossSpawData::LoadAll() {
    std::shared_ptr<Loading> mine = loading;
    mine->left = int(Big.size() + Lower.size() + Later.entries.size()) + 1;  // one for this call itself
    for (auto& boss : Big) Load(boss, "BIG", [&list = mine->big](const Ref<Template>& loaded) { list.push_back(loaded); });
    for (auto& boss : Lower) Load(boss, "LOWER", [&list = mine->lower](const Ref<Template>& loaded) { list.push_back(loaded); });
    for (auto& [since, boss] : Later.entries)
        Load(boss, "LATER", [&later = mine->later, since](const Ref<Template>& loaded) { later.entries.push_back({since, loaded}); });
    mine->CountDown();
}

void LevelBossSpawData::Load(const StreamedRef<Template>& boss, const char* kind, std::function<void(const Ref<Template>&)> take) {
    const std::size_t number = loading->handles.size();
    auto handle = loading->handles.emplace_back(Streaming::Load(boss));
    handle.OnEnd([still = std::weak_ptr(loading), number, take = std::move(take), kind, key = boss.GetKey()] {
        auto mine = still.lock();
        if (!mine) return;  // unloaded meanwhile
        auto& handle = mine->handles[number];
        if (handle.HasSucceeded()) take(handle.GetResult());
        else Log::Warning("[BossSpawData] Failed to load {} boss: {}", kind, key);
        mine->CountDown();
    });
}

void LevelBossSpawData::Unload() {
    if (!loading) return;
    loading->waiting.clear();
    for (auto& handle : loading->handles) if (handle.IsValid()) handle.Release();
    loading = nullptr;
}

std::string LevelBossSpawData::GetNameOfBoss(int level) const {
    if (auto* later = LatestOf(Later, level); later && level % 5 == 0) return later->GetKey();
    auto& bosses = level % 5 == 0 ? Big : Lower;
    return bosses.empty() ? "" : bosses[0].GetKey();
}

Ref<Template> LevelBossSpawData::GetRandomBoss(int level) const {
    if (!loading) {
        Log::Warning("[BossSpawData] GetRandomBoss called before Init finished.");
        return nullptr;
    }
    if (auto* later = LatestOf(loading->later, level); later && level % 5 == 0) return *later;
    auto& bosses = level % 5 == 0 ? loading->big : loading->lower;
    return bosses.empty() ? nullptr : Random::Pick(bosses);
}

void LevelBossSpawData::DressUp(SceneObject& boss, int level) const {
    auto* figure = boss.Get<FigureModel>();
    if (!figure || Dress.text.empty() || level % 5 == 0) return;
    figure->SetFigure(Dress.text);
    if (auto* shape = figure->GetShape()) figure->SetLook(level % shape->looks);
}
