// What a service shows over the whole game until the player answers: an ad, the store's question, a consent form. The
// template "ServicePrompt" draws it. In a headless run it answers itself after a moment, as if the player had agreed.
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
    /// Shows a prompt, after those that came before it. Returns the number of the chosen button, or ranOut.
    static Task<int> Ask(ServicePrompt prompt);

    static void Prepare();  // makes the view, so that the first prompt appears at once

    /// False in a simulated run, unless a test has called SetPlayerThere() to answer prompts by touch.
    static bool IsPlayerThere();
    static void SetPlayerThere();

    /// The real seconds of this frame in which the player could use the game: 0 while a prompt covers it.
    /// For timers that run out when the player does nothing.
    static float GetTimeToAct();

    // For PromptView.
    static const ServicePrompt* GetShown();
    static int GetNumber();  // different for each prompt
    static double GetSecondsLeft();
    static void Choose(int button);
    static void SetDrawn(bool isDrawn);
};
