// The player's consent to the use of personal data by ads: whether it is required, and what the player has answered. The stand-in asks if
// content/services says that the player's region requires it.
#pragma once
#include "engine/services/Service.h"

enum class ConsentStatus { Unknown, NotRequired, Required, Obtained };
enum class PrivacyOptionsStatus { Unknown, NotRequired, Required };

class ConsentSettings : public ConfigAsset {
public:
    bool isRequired = false;
    float answerSeconds = 0.8f;  // after which a request fails: players who are offline must get into the game, too
    FIELDS(ConsentSettings, ConfigAsset, isRequired, answerSeconds)
};

struct ConsentAnswer {
    bool isGiven = false;
    bool allowsSuitedAds = false;
    FIELDS(ConsentAnswer, NoBase, isGiven, allowsSuitedAds)
};

/// Each request fails with a ServiceFailure.
class ConsentService {
public:
    ConsentService() { Services::Read("consent", answer); }
    Task<> UpdateInformation();
    ConsentStatus GetStatus() const { return status; }
    PrivacyOptionsStatus GetPrivacyOptionsStatus() const;
    Task<> LoadForm();
    Task<> ShowForm();            // ends when it was dismissed
    Task<> ShowPrivacyOptions();  // the same, to change the answer
    bool CanRequestAds() const { return status == ConsentStatus::NotRequired || status == ConsentStatus::Obtained; }

    /// The terms and conditions, once, for players who need no consent form. Ends when they were read.
    Task<> ShowTerms();

    void AnswerForPlayer() { answer.isGiven = true; }  // for this run only

    // For ConsentView.
    bool HasAnswered() const { return answer.isGiven; }
    bool AllowsSuitedAds() const { return answer.allowsSuitedAds; }
    void AllowSuitedAds(bool isAllowed) { answer.allowsSuitedAds = isAllowed; }

private:
    Task<> AskForChoice(std::string title, std::string text, std::string button);

    ConsentStatus status = ConsentStatus::Unknown;
    ConsentAnswer answer;
};
