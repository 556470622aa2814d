// Whatever one saved value has become, the player gets into his battle.
#include "app/player/Autoplay.h"
#include "engine/data/Json.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveGroup.h"
#include "tests/RestartableGame.h"
#include "tests/StartedGame.h"
#include <random>

namespace {

/// Damages saved JSON: puts something else in the place of one of its values, picked at random.
class Damage {
public:
    explicit Damage(unsigned seed) : chance(seed) {}

    std::string Do(const std::string& json) {
        JsonDocument document("saved", json);
        left = int(chance() % unsigned(Count(document.GetRoot())));
        JsonWriter text;
        Write(document.GetRoot(), text);
        return text.TakeResult();
    }

private:
    static int Count(const JsonValue& value) {
        int all = 1;
        for (auto& item : value.GetItems()) all += Count(item);
        for (auto& member : value.GetMembers()) all += Count(member.value);
        return all;
    }
    void Write(const JsonValue& value, JsonWriter& to) {
        constexpr const char* others[] = {"null", "-1", "0", "999999999", "1e300", "\"\"", "\"x\"", "[]", "{}", "[null]", "true", "0.5"};
        if (left-- == 0) return to.Copy(std::string_view(others[chance() % std::size(others)]));
        if (value.GetKind() == JsonKind::List) {
            to.BeginList();
            for (auto& item : value.GetItems()) Write(item, to);
            to.EndList();
        } else if (value.GetKind() == JsonKind::Object) {
            to.BeginObject();
            for (auto& [key, member] : value.GetMembers()) {
                to.Key(key.GetText());
                Write(member, to);
            }
            to.EndObject();
        } else {
            to.Copy(value);
        }
    }

    std::mt19937 chance;
    int left = 0;
};

class DamagedSaves : public RestartableGame {
protected:
    std::filesystem::path good = data.string() + "-good";

    void SetUp() override {
        Begin({.seed = 3});
        game->LoadScene(BuildScenes::GetFirst());
        Autoplay::Begin();
        game->Run(900);
        game = nullptr;
        std::filesystem::rename(data, good);
    }
    ~DamagedSaves() override { std::filesystem::remove_all(good); }

    std::string DamageOne(unsigned seed) {
        std::filesystem::remove_all(data);
        std::filesystem::copy(good, data, std::filesystem::copy_options::recursive);
        Begin();
        std::mt19937 chance(seed);
        auto groups = Statics<Content>().All<KV_SaveGroup>();
        std::erase_if(groups, [](auto* group) { return !group->IsLocal() || group->Data().IsEmpty(); });
        KV_SaveGroup& group = *groups[chance() % groups.size()];
        auto keys = group.Data().GetKeys();
        std::string key(keys[chance() % keys.size()]);
        std::string damaged = Damage(seed).Do(group.Data().GetJson(key));
        group.SetJson(key, damaged);
        return fmt::format("{}.{} = {}", group.GroupName, key, damaged.substr(0, 300));
    }
};

TEST_F(DamagedSaves, StillLeadIntoTheBattle) {
    for (unsigned seed = 0; seed < 40; ++seed) {
        std::string what = DamageOne(seed);
        LogCapture log;
        Begin();
        EXPECT_LT(Enter(*game), 25) << what;
        game->Run(5);
    }
}

}  // namespace
