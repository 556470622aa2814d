#include "game/allies/data/AllyData.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "game/core/pools/StreamedTemplate.h"
#include "game/hero/weapons/WeaponData.h"

REGISTER(AllyData);

Task<> AllyData::Hand(Streamed& part, StreamedRef<::Template> reference, Use use) {
    if (part.loaded) {
        use(part.loaded);
        co_return;
    }
    part.waiting.push_back(std::move(use));
    if (part.waiting.size() > 1) co_return;  // it is being loaded already
    Ref<::Template> answer = co_await LoadWithRetries(reference, [key = reference.GetKey()](int attempt, int of, const std::string& why) {
        Log::Warning("[AllyData] {} could not be loaded ({}/{}): {}", key, attempt, of, why.empty() ? "nobody says why" : why);
    });
    part.loaded = answer;
    if (!answer) {
        Log::Error("[AllyData] {}: a plain survivor stands in for {}", name, reference.GetKey());
        answer = FindLocalFallback(reference);
        if (!answer) answer = Statics<Content>().Find<::Template>("AnyAlly");
    }
    for (auto& each : std::exchange(part.waiting, {})) each(answer);
}

void AllyData::LoadAssets() {
    auto count = [this, left = std::make_shared<int>(2)](auto&) { if (--*left == 0) OnLoadAssets.Raise(this); };
    InstantiateTemplate(count);
    InstantiateRender(count);
}

void AllyData::ReleaseLoadedAssets() { battle.loaded = render.loaded = nullptr; }

::Template& AllyData::GetRender() const {
    auto& content = Statics<Content>();
    auto* figure = content.Find<::Template>(Render.GetKey());
    return figure ? *figure : *content.Find<::Template>("AnyAlly");
}

void AllyData::FindMistakes(Mistakes& mistakes) const {
    if (Name.empty()) mistakes.Add("Name", "who is it?");
    if (Weapon && Weapon->Block) mistakes.Add("Weapon", "nobody hurts an ally: his page would promise a \"Block\" that does nothing");
    if (!AllyNormalIcon) mistakes.Add("AllyNormalIcon", "lists of workers show nobody");
    if (!Template.IsValid()) mistakes.Add("Template", "nobody stands in the formation");
    if (!Render.IsValid()) mistakes.Add("Render", "nobody stands in the camp and on cards");
}
