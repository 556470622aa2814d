#include "game/level/run/LevelBossSpawData.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"

void LevelBossSpawData::Loading::CountDown() {
    if (--left > 0) return;
    isLoaded = true;
    for (auto& call : std::exchange(waiting, {})) call();  // each may ask for more
}

void LevelBossSpawData::Init(std::function<void()> ready) {
    if (IsLoaded()) {
        if (ready) ready();
        return;
    }
    bool isNew = !loading;
    if (isNew) loading = std::make_shared<Loading>();
    if (ready) loading->waiting.push_back(std::move(ready));
    if (!isNew) return;

    std::shared_ptr<Loading> mine = loading;
    mine->left = int(Big.size() + Lower.size()) + 1;  // one for this call itself
    auto load = [&](const StreamedRef<Template>& boss, std::vector<Ref<Template>> Loading::*list, const char* kind) {
        auto handle = Streaming::Load(boss);
        mine->handles.push_back(handle);
        handle.OnEnd([mine, handle, list, kind, key = boss.GetKey()] {
            if (handle.HasSucceeded()) (mine.get()->*list).push_back(handle.GetResult());
            else Log::Warning("[BossSpawData] Failed to load {} boss: {}", kind, key);
            mine->CountDown();
        });
    };
    for (auto& boss : Big) load(boss, &Loading::big, "BIG");
    for (auto& boss : Lower) load(boss, &Loading::lower, "LOWER");
    mine->CountDown();
}

void LevelBossSpawData::Unload() {
    if (!loading) return;
    loading->waiting.clear();
    for (auto& handle : loading->handles)
        if (handle.IsValid()) handle.Release();
    loading = nullptr;
}

Ref<Template> LevelBossSpawData::GetRandomBoss(int level) const {
    if (!loading) {
        Log::Warning("[BossSpawData] GetRandomBoss called before Init finished.");
        return nullptr;
    }
    auto& bosses = level % 5 == 0 ? loading->big : loading->lower;
    return bosses.empty() ? nullptr : Random::Pick(bosses);
}
