// A boost of the player that runs for some time, such as double income or less damage taken. Each use counts towards its next
// level, which makes it stronger. The battle's BoostsManager advances the running boosts.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "engine/ui/look/Words.h"
#include "game/ads/types.h"
#include "game/progression/Gate.h"
#include "game/economy/types.h"

class KV_SaveGroup;
class KV_SoundSet;

class BoostSO : public ConfigAsset {
public:
    struct Save {
        bool Active = false;
        int Duration = 0;  // seconds
        float BoostTimeUsing = 0;
        int Level = 0, Progress = 0;
        FIELDS(Save, NoBase, Active, Duration, BoostTimeUsing, Level, Progress)
    };

    std::string BoostName;
    BoostType Type = BoostType::Damage;
    Usual<KV_SaveGroup> BoostSave{"BoostsSave"};
    Usual<KV_SoundSet> SFX_OnActive{"SFX_Boost"};
    Gate opens;
    KV_SharedIntReference Duration = 300;      // seconds of a full run; no run is longer
    std::vector<float> Values;                 // the boost's strength in percent, by level
    std::vector<int> UsesToUpgrade;            // uses needed from each level to the next
    RewardRequest Request{};                   // the video that starts the boost
    IconWord Icon;
    LocalizedString Title;
    TextWith<1> Description;  // {0}: percent

    Event<Ref<BoostSO>> OnLoad, OnStart, OnCompleted, OnLevelUp;

    void Load();  // continues a run that was saved when the game ended
    void StartBoost() { StartBoost(Duration.GetValue()); }
    void StartBoost(int seconds);  // starts over if the boost already runs
    void StopBoost();
    void UpdateBoost();  // called each frame while the boost runs
    void SaveBoost() const;

    bool Active() const { return active; }
    float Progress() const { return active && duration > 0 ? boostTimeUsing / float(duration) : 0; }
    float TimeRemaining() const { return active ? float(duration) - boostTimeUsing : 0; }
    bool Locked() const { return !opens.IsOpen(); }
    bool CanStart() const;  // whether it is open, doesn't run, and can be paid for now
    int Level() const { return level; }
    int ProgressLevel() const { return progress; }
    bool MaxLevel() const { return level >= int(Values.size()); }
    float CurrentValue() const { return OfLevel(Values); }
    std::string GetAbout() const;  // "Every kill pays 100% more · 5m"
    int UsesNextLevel() const { return OfLevel(UsesToUpgrade); }
    int Starts() const { return starts; }  // since the program was started

    FIELDS(BoostSO, ConfigAsset, BoostName, Type, BoostSave, SFX_OnActive, opens, Duration, Values, UsesToUpgrade,
           Request, Icon, Title, Description)
    OPERATIONS(BoostSO, StopBoost)
    void FindMistakes(Mistakes&) const;

protected:
    void OnEnable() override {
        active = loaded = false;
        boostTimeUsing = 0;
        starts = 0;
    }

private:
    template <class T> T OfLevel(const std::vector<T>& table) const {
        return table.empty() ? T() : table[std::clamp(level - 1, 0, int(table.size()) - 1)];
    }
    void CountUse();

    bool active = false;
    bool loaded = false;  // until then nothing is saved, since that would overwrite a saved run that hasn't been read yet
    float boostTimeUsing = 0;
    int duration = 0, level = 1, progress = 0;
    int starts = 0;
};
