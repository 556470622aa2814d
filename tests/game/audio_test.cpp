// The audio manager: what plays, what makes room, what steps back; and that it can be heard.
#include "engine/audio/AudioMixer.h"
#include "engine/audio/Speakers.h"
#include "engine/data/Template.h"
#include "engine/system/Application.h"
#include "engine/system/Random.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_AudioPoolObject.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/state/KV_GameState.h"
#include "game/level/GameSpeed.h"
#include "game/save/KV_SaveGroup.h"
#include "tests/WriteContent.h"
#include <poll.h>
#include <set>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

namespace {

class AudioTest : public testing::Test {
protected:
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    Content& content = Statics<Content>();
    Ref<KV_AudioManager> manager;

    AudioTest() {
        WriteContent(R"({
            "AudioClip": {"Shot-1": {"length": 2}, "Shot-2": {"length": 2}, "Song-1": {"length": 60, "bar": 2.5},
                          "Song-2": {"length": 60, "bar": 2.5}, "Other-1": {"length": 60, "bar": 2}},
            "AudioMixer": {"Mixer": {}}, "GameSpeed": {"BattleSpeed": {}}, "SharedFloatEvent": {"BattleSpeedChanged": {}},
            "KV_GameStateVariable": {"GameState": {"value": "Playing"}}, "KV_SaveGroup": {"Configs": {"GroupName": "Configs"}},
            "AudioMixerGroup": {"FX": {"mixer": "@Mixer", "parameter": "SFX"}, "Isolated": {"mixer": "@Mixer"}},
            "KV_SoundSet": {
                "Shot": {"soundsElements": "@Shot", "mostAtOnce": 0}, "Crowd": {"soundsElements": "@Shot", "mostAtOnce": 3},
                "Kin": {"extends": "@Crowd"}, "Empty": {},
                "Roar": {"soundsElements": ["@Shot-1"], "soundType": "Isolated", "timeIsolated": 1.5},
                "Song": {"soundsElements": "@Song", "soundType": "Background", "followGameSpeed": false, "volume": 0.8},
                "Other": {"soundsElements": "@Other", "soundType": "Background", "followGameSpeed": false},
                "Room": {"soundsElements": "@Other", "soundType": "Background", "followGameSpeed": false}},
            "Template": {"Audio": {"KV_AudioManager": {"gameMixer": "@Mixer", "playerConfigs": "@Configs",
                "defaultBackgroundSound": "@Song", "mixerGroups": {"FX": "@FX", "Isolated": "@Isolated"}}}}
        })");
        manager = content.Find<Template>("Audio")->Instantiate().Get<KV_AudioManager>();
    }
    KV_SoundSet* Set(std::string_view name) { return content.Find<KV_SoundSet>(name); }
    float Ducking(const char* parameter) { return content.Find<AudioMixer>("Mixer")->GetParameter(parameter); }
    AudioSource& SourceOf(const KV_PlayingAudio& sound) {
        for (auto* place : TheWorld().FindAll<KV_AudioPoolObject>()) if (place->Id == sound.GetId()) return *place->Source;
        throw std::runtime_error("it does not sound");
    }
};

struct Ear : Component {
    int ended = 0;
    void HearEnd() { ++ended; }
};

TEST_F(AudioTest, ASoundEndsAfterItsLengthAtTheBattlesSpeed) {
    ASSERT_EQ(Set("Shot")->soundsElements.size(), 2u) << "one name stands for all takes";
    for (float speed : {1.f, 0.5f, 4.f}) {
        content.Find<GameSpeed>("BattleSpeed")->SetValue(speed);
        KV_PlayingAudio sound = KV_AudioHelper::Play(Set("Shot"));
        game.Run(2 / speed - 0.1);
        EXPECT_TRUE(sound.IsAlive()) << speed;
        game.Run(0.2);
        EXPECT_FALSE(sound.IsAlive()) << speed;
    }
    KV_PlayingAudio sound = KV_AudioHelper::Play(Set("Shot"));
    sound.Pause();
    game.Run(0.1);
    EXPECT_FALSE(sound.IsAlive()) << "a pause ends what does not loop";
    for (KV_SoundSet* nothing : {Set("Empty"), static_cast<KV_SoundSet*>(nullptr)}) EXPECT_EQ(KV_AudioHelper::Play(nothing).GetId(), -1);
}

TEST_F(AudioTest, TheOldestOneShotMakesRoom) {
    Ear& ear = TheWorld().Create("Ear").Add<Ear>();
    KV_PlayingAudio loop = KV_AudioHelper::PlayLooped(Set("Shot"));
    KV_PlayingAudio oldest = KV_AudioHelper::Play(Set("Shot"));
    oldest.OnStop(&ear, &Ear::HearEnd);
    KV_AudioHelper::Play(Set("Song"));
    for (int i = 2; i < manager->maxConcurrent; ++i) KV_AudioHelper::Play(Set("Shot"));
    EXPECT_TRUE(oldest.IsAlive()) << "music takes no room";
    KV_AudioHelper::Play(Set("Shot"));
    EXPECT_TRUE(loop.IsAlive() && !oldest.IsAlive() && ear.ended == 1);
    EXPECT_EQ(manager->CurrentGeneralCount(), manager->maxConcurrent);

    for (int i = 1; i < manager->maxConcurrent; ++i) KV_AudioHelper::PlayLooped(Set("Shot"));
    EXPECT_FALSE(KV_AudioHelper::Play(Set("Shot"))) << "loops never make room";
    manager->StopAllFX();
    for (int i = 0; i < manager->maxConcurrent; ++i) {
        KV_AudioHelper::Play(Set(i % 2 ? "Crowd" : "Kin"));
        game.Step(i % 3 ? 0.06 : 0);
    }
    EXPECT_EQ(manager->CurrentGeneralCount(), 3) << "a crowd leaves room for others, whoever is in it";
    const std::size_t places = TheWorld().FindAll<KV_AudioPoolObject>(true).size();
    for (int i = 0; i < 100; ++i) {
        manager->StopAllFX();
        KV_AudioHelper::Play(Set("Shot"));
    }
    EXPECT_EQ(TheWorld().FindAll<KV_AudioPoolObject>(true).size(), places) << "sources are used again";
}

TEST_F(AudioTest, AGreatMomentSilencesAllElse) {
    KV_PlayingAudio first = KV_AudioHelper::Play(Set("Roar"));
    for (int i = 0; i < manager->maxConcurrent; ++i) KV_AudioHelper::Play(Set("Shot"));
    EXPECT_TRUE(first.IsAlive()) << "a crowd would leave nothing to hear";
    EXPECT_EQ(Ducking("SFX"), AudioMixer::silence);
    EXPECT_EQ(content.Find<AudioMixerGroup>("FX")->GetGain(), 0);
    EXPECT_EQ(content.Find<AudioMixerGroup>("Isolated")->GetGain(), 1);
    game.Run(1.4);
    EXPECT_EQ(Ducking("Background"), AudioMixer::silence);
    game.Run(0.2);
    EXPECT_EQ(Ducking("SFX"), 0);

    KV_AudioHelper::Play(Set("Roar"));
    Time::SetScale(manager, 0);
    game.Run(1.6);
    EXPECT_EQ(Ducking("SFX"), 0) << "a section that opens meanwhile is heard";

    KV_PlayingAudio roar = KV_AudioHelper::Play(Set("Roar"));
    Destroy(manager->GetObject());
    game.Step(0.01);
    EXPECT_EQ(Ducking("SFX"), 0) << "the mixer outlives the scene";
    EXPECT_TRUE(!roar.IsAlive() && !KV_AudioHelper::Play(Set("Roar")));
}

TEST_F(AudioTest, MusicCrossfadesEvenInAPause) {
    KV_PlayingAudio song = KV_AudioHelper::Play(Set("Song"));
    EXPECT_TRUE(KV_AudioHelper::Play(Set("Song")) == song) << "the same music goes on";
    Time::SetScale(manager, 0);
    KV_PlayingAudio other = KV_AudioHelper::Play(Set("Other"));
    game.Run(0.5);
    EXPECT_NEAR(SourceOf(song).volume, 0.4, 0.02);
    EXPECT_NEAR(SourceOf(other).volume, 0.5, 0.02);
    game.Run(0.6);
    EXPECT_TRUE(!song.IsAlive() && SourceOf(other).volume == 1);

    KV_AudioHelper::Play(Set("Song"));
    manager->SetBackgroundEnabled(false);
    EXPECT_TRUE(!other.IsAlive() && !KV_AudioHelper::Play(Set("Song"))) << "both sides of a crossfade end";
    manager->SetBackgroundEnabled(true);
    EXPECT_EQ(SourceOf(KV_AudioHelper::Play(Set("Song"))).volume, 0.8f) << "the default music is back at once";
}

TEST_F(AudioTest, TheBattlesMusicChangesWhereABarEnds) {
    KV_PlayingAudio song = KV_AudioHelper::Play(Set("Song"));
    game.Run(1);
    manager->SetDefaultBackground(Set("Other"));
    game.Run(0.4);
    EXPECT_EQ(SourceOf(song).volume, 0.8f) << "the bar goes on";
    game.Run(1.2);
    EXPECT_FALSE(song.IsAlive());
    KV_PlayingAudio other = KV_AudioHelper::Play(Set("Other"));
    EXPECT_NEAR(std::fmod(SourceOf(other).GetTime(), 8), 0.1, 0.05) << "four new ones have begun";

    manager->ChangeBackground(Set("Room"));
    manager->SetDefaultBackground(Set("Song"));
    game.Run(4);
    EXPECT_EQ(SourceOf(KV_AudioHelper::Play(Set("Room"))).volume, 1) << "a section keeps its own";
}

TEST_F(AudioTest, MusicRisesWithTheFight) {
    manager->PlayDefaultBackground();
    game.Run(3.2);
    manager->SetDefaultBackground(Set("Song"), 1);
    game.Run(2.5);
    const AudioSource& louder = SourceOf(KV_AudioHelper::Play(Set("Song")));
    EXPECT_EQ(louder.clip->name, "Song-2");
    EXPECT_NEAR(louder.GetTime(), 5.7, 0.05) << "the tune goes on";
}

/// A giant often falls just after he has been hurt, when his music was about to rise.
TEST_F(AudioTest, AnEndingReplacesWhatWasToComeNext) {
    manager->PlayDefaultBackground();
    game.Run(1.4);
    KV_PlayingAudio song = KV_AudioHelper::Play(Set("Song"));
    manager->SetDefaultBackground(Set("Song"), 1);             // at 1.5 seconds, before the bar ends
    manager->SetDefaultBackground(Set("Other"), 0, Set("Shot"));  // at the next beat
    game.Run(0.4);
    EXPECT_EQ(SourceOf(song).volume, 0.8f);
    game.Run(0.2);
    EXPECT_TRUE(SourceOf(song).volume == 0 && manager->CurrentGeneralCount() == 1) << "now it ends";
    manager->SetDefaultBackground(Set("Song"));  // the next giant is there already
    game.Run(4);
    EXPECT_EQ(SourceOf(KV_AudioHelper::Play(Set("Song"))).volume, 0.8f) << "his music is heard";
}

TEST_F(AudioTest, ASoundOfTheSceneComesBackWithIt) {
    WriteContent(R"({"Template": {"Fire": {
        "AudioSource": {"clip": "@Song-1", "loop": true, "playsAtOnce": false}, "SoundEffect": {"background": true, "source": "."}}}})");
    SceneObject& fire = content.Find<Template>("Fire")->Instantiate();
    auto& source = *fire.Get<AudioSource>();
    EXPECT_TRUE(source.IsPlaying());
    fire.SetActive(false);
    fire.SetActive(true);
    EXPECT_TRUE(source.IsPlaying());
    manager->SetFxEnabled(false);
    EXPECT_FALSE(source.IsPlaying());
    manager->SetFxEnabled(true);
    EXPECT_TRUE(source.IsPlaying());
}

TEST_F(AudioTest, TheHeroLeadsThoseBesideHim) {
    KV_PlayingAudio ally = KV_AudioHelper::PlayBeside(Set("Shot"));
    EXPECT_EQ(SourceOf(ally).volume, manager->besideVolume);
    EXPECT_FALSE(KV_AudioHelper::PlayBeside(Set("Shot"))) << "one voice of each kind";
    EXPECT_TRUE(KV_AudioHelper::PlayBeside(Set("Crowd")));
    EXPECT_FALSE(KV_AudioHelper::PlayBeside(Set("Roar"))) << "few at once";
    EXPECT_EQ(SourceOf(KV_AudioHelper::Play(Set("Crowd"))).volume, 1) << "he doesn't wait for them";
    EXPECT_FALSE(KV_AudioHelper::Play(Set("Crowd"))) << "two in the same moment would only be louder";
}

/// Sounds don't use the game's random numbers: else a new sound would change every fight that is played again with its seed.
TEST_F(AudioTest, WhatIsHeardLeavesTheGamesChanceAlone) {
    Random::Seed(1);
    const int expected = Random::Range(0, 1000000);
    Random::Seed(1);
    std::set<AudioClip*> takes;
    for (int i = 0; i < 30; ++i) takes.insert(Set("Shot")->GetSound().Get());
    EXPECT_EQ(takes.size(), 2u) << "each has its turn";
    EXPECT_EQ(Random::Range(0, 1000000), expected);
}

TEST_F(AudioTest, TheSwitchesAreKept) {
    KV_PlayingAudio loop = KV_AudioHelper::PlayLooped(Set("Shot")), song = KV_AudioHelper::Play(Set("Song"));
    manager->SetFxEnabled(false);
    EXPECT_TRUE(!loop.IsAlive() && song.IsAlive() && !KV_AudioHelper::Play(Set("Shot")));
    EXPECT_FALSE(content.Find<KV_SaveGroup>("Configs")->Get("SoundsEffects", true));
    Destroy(manager->GetObject());
    game.Step(0.01);
    EXPECT_FALSE(content.Find<Template>("Audio")->Instantiate().Get<KV_AudioManager>()->IsFxEnabled());
}

TEST_F(AudioTest, LoopsOfTheBattlePauseWithIt) {
    auto* state = content.Find<KV_GameStateVariable>("GameState");
    state->SetValue(KV_GameState::Paused);
    KV_PlayingAudio loop = KV_AudioHelper::PlayLooped(Set("Shot"), true);
    EXPECT_EQ(loop.GetStatus(), KV_AudioStatus::Paused);
    game.Run(0.1);
    state->SetValue(KV_GameState::Playing);
    EXPECT_EQ(loop.GetStatus(), KV_AudioStatus::Playing);
}

TEST_F(AudioTest, WhatPlaysIsHeard) {
    Speakers speakers(Speakers::Output::Memory);
    Speakers::Set(&speakers);
    auto* set = &content.Make<KV_SoundSet>("Real");
    set->soundsElements = {content.Find<AudioClip>("flame-1")};
    auto loudest = [&] {
        game.Run(0.4);
        speakers.Record(0.05);  // a change takes a moment, or the sound would crack
        auto heard = speakers.Record(0.5);
        return std::max(-std::ranges::min(heard), std::ranges::max(heard));
    };
    EXPECT_EQ(loudest(), 0);
    KV_PlayingAudio flame = KV_AudioHelper::PlayLooped(set, true);
    EXPECT_GT(loudest(), 0.03);
    content.Find<AudioMixer>("Mixer")->SetParameter("SFX", AudioMixer::silence);
    EXPECT_LT(loudest(), 1e-4);
    content.Find<AudioMixer>("Mixer")->SetParameter("SFX", 0);
    EXPECT_GT(loudest(), 0.03);
    flame.Pause();
    EXPECT_LT(loudest(), 1e-4);
    flame.Play();
    EXPECT_GT(loudest(), 0.03);
    flame.Stop();
    game.Step(0.05);
    EXPECT_LT(loudest(), 1e-4);
}

/// Stands in for a sound server that hangs: it never answers.
class SilentServer {
public:
    SilentServer() {
        std::snprintf(address.sun_path, sizeof address.sun_path, "%sashwalk-sound-%d", testing::TempDir().c_str(), getpid());
        bind(line, reinterpret_cast<sockaddr*>(&address), sizeof address);
        listen(line, 9);
        setenv("PULSE_SERVER", (std::string("unix:") + address.sun_path).c_str(), true);
    }
    ~SilentServer() {
        close(line);
        unlink(address.sun_path);
    }
    bool IsCalled() const {
        pollfd call{line, POLLIN, 0};
        return poll(&call, 1, 10'000) > 0;
    }

private:
    sockaddr_un address{.sun_family = AF_UNIX};
    int line = socket(AF_UNIX, SOCK_STREAM, 0);
};

TEST_F(AudioTest, ASoundServerThatHangsHoldsUpNobody) {
    SilentServer server;
    using Clock = std::chrono::steady_clock;
    Clock::time_point hungAt;
    {
        Speakers speakers;
        Speakers::Set(&speakers);
        ASSERT_TRUE(server.IsCalled());
        hungAt = Clock::now();
        game.Step(0.01);
        game.Pause(true);
        game.Pause(false);
    }
    EXPECT_LT(Clock::now() - hungAt, std::chrono::seconds(2));
}

}  // namespace
