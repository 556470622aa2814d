// Whether the player must be asked before ads may use his data, and what he answered. The stand-in asks where
// content/services says that his region requires it.
#pragma once
#include "engine/services/Service.h"

enum class ConsentStatus { Unknown, NotRequired, Required, Obtained };
enum class PrivacyOptionsStatus { Unknown, NotRequired, Required };

class ConsentSettings : public ConfigAsset {
public:
    bool isRequired = false;
    float answerSeconds = 0.8f;  // then a request has failed: who is offline must get into the game, too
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
    Task<> ShowPrivacyOptions();  // the same, for who wants to change his answer
    bool CanRequestAds() const { return status == ConsentStatus::NotRequired || status == ConsentStatus::Obtained; }

    /// The terms and conditions, once, for players who need no consent form. Ends when they were read.
    Task<> ShowTerms();

    void AnswerForPlayer() { answer.isGiven = true; }  // in this run

    // For whoever draws the form.
    bool HasAnswered() const { return answer.isGiven; }
    bool AllowsSuitedAds() const { return answer.allowsSuitedAds; }
    void AllowSuitedAds(bool isAllowed) { answer.allowsSuitedAds = isAllowed; }

private:
    Task<> AskForChoice(std::string title, std::string text, std::string button);

    ConsentStatus status = ConsentStatus::Unknown;
    ConsentAnswer answer;
};
