// What a service shows over the whole game until the player answers: an ad, the store's question, a consent form. The
// template "ServicePrompt" draws it. Headless it answers itself after a moment, as if the player had agreed.
#pragma once
#include "engine/services/Service.h"

enum class PromptKind { Question, Ad, Consent };  // each has a view of its own
NAMES(PromptKind, Question, Ad, Consent)

struct ServicePrompt {
    std::string title, text;  // keys of texts, or plain ones
    std::vector<std::string> buttons;
    float seconds = 0;  // it ends by itself, as an ad does; 0: it waits for a button
    std::string icon = {}, figure = {}, ground = {};  // an ad's picture: a template stands before the icon on a surface
    PromptKind kind = PromptKind::Question;
};

class ServicePrompts {
public:
    static constexpr int ranOut = -1;
    /// The number of the button, or ranOut. One prompt after the other.
    static Task<int> Ask(ServicePrompt prompt);

    static void Prepare();  // so that the first one comes at once

    /// Headless there is nobody, unless a test says that its finger will answer.
    static bool IsPlayerThere();
    static void SetPlayerThere();

    /// The true time of this frame, in seconds, in which the player could touch the game: none while one of these lies over it.
    /// Whatever ends by itself when he does nothing counts it.
    static float GetTimeToAct();

    // For whoever draws it.
    static const ServicePrompt* GetShown();
    static int GetNumber();  // each prompt has another
    static double GetSecondsLeft();
    static void Choose(int button);
    static void SetDrawn(bool isDrawn);
};
