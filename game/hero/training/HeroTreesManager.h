// Builds the trees of all heroes when the battle's scene begins, ends trainings when their time is over, and tells the player by a red dot
// that one has ended or that he could begin another.
#pragma once
#include "engine/time/Interval.h"
#include "game/hero/HeroShared.h"
#include "game/hero/training/OnTraningData.h"

class KV_NotificationData;
class KV_SoundSet;
class Mark;
class PassiveSkills;
class TabData;

class HeroTreesManager : public Component {
public:
    Usual<PassiveSkills> passiveSkills;
    Usual<OnTraningDataEvent> onTrained;
    Usual<TabData> trainingTab;  // the page where heroes train
    Ref<KV_SoundSet> SFX_StartTraining, SFX_EndTraining;
    Usual<KV_NotificationData> heroTrainingNotification{"TrainingIsOver"};

    static std::string GetAlert(const HeroData&);
    static Ref<HeroData> GetTrainee();  // the hero who should train next: the one who plays, or another when he has nothing new to learn
    bool Initialized() const { return initialized; }

    FIELDS(HeroTreesManager, Component, passiveSkills, onTrained, trainingTab, SFX_StartTraining, SFX_EndTraining, heroTrainingNotification)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    void ListenTo(HeroData&);
    void Count();
    void CallPlayer(const Mark&);

    Interval cont{0.8f};
    bool initialized = false;
};
