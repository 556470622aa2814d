// Prints when the player meets something for the first time, wins, loses, nearly loses, spends, and leaves a section: --diary. It
// doesn't influence the game.
//   diary: 431 new weapon Axe
// tools/ten-hours makes a table of it.
#pragma once
#include "app/record/AlliesShare.h"
#include <map>
#include <set>
#include <string>

class Diary : public Component {
public:
    static void Begin();
    FIELDS(Diary, Component)

protected:
    void OnFrame() override;

private:
    static constexpr float narrow = 0.25f;       // a level was nearly lost if the hero's health was once below this share
    static constexpr float untilSettled = 20;    // seconds after the start, when the screen shows all red dots that wait for the player

    static void Write(const std::string& text);
    void Listen();
    void Meet(const std::string& kind, std::string_view name);
    void ListenToExpeditions();
    void LookAround();
    void LookAtMap();
    void LookAtSideGames();
    void LookAtSections();
    void LookAtBelongings();
    void LookWhatWaits();
    void EndLevel(bool isWon);
    void WatchFight();
    void EndGiant();

    std::set<std::string> met;
    std::map<std::string, double> visits;  // by section: when the player opened it
    float untilLook = 0, leastHealth = 1, sinceHalf = 0, giantSeconds = 0, fought = 0;
    std::string giant;
    AlliesShare alliesShare;
    bool hasSettled = false, hearsExpeditions = false;
};
