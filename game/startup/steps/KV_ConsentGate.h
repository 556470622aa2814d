// What the player allows the game to do with his data.
#pragma once

class KV_ConsentGate {
public:
    /// The choices he has, where his region grants him any; else what the game does with his data.
    static void ButtonPrivacyPressed();
    static bool CanRequestAds();
    static bool TCFuser();  // his region grants him a choice
};
