// Whether the player must be asked before ads may use his data, and what he answered. The stand-in asks where
// content/services says that his region requires it.
#pragma once
#include "engine/services/Service.h"

enum class ConsentStatus { Unknown, NotRequired, Required, Obtained };
enum class PrivacyOptionsStatus { Unknown, NotRequired, Required };

class ConsentSettings : public ConfigAsset {
public:
    bool isRequired = false;
    FIELDS(ConsentSettings, ConfigAsset, isRequired)
};

/// Each request fails with a ServiceFailure.
class ConsentService {
public:
    ConsentService() { Services::Read("consent", isGiven); }
    Task<> UpdateInformation();
    ConsentStatus GetStatus() const { return status; }
    PrivacyOptionsStatus GetPrivacyOptionsStatus() const;
    Task<> LoadForm();
    Task<> ShowForm();  // ends when it was dismissed
    Task<> ShowPrivacyOptions() { return ShowForm(); }
    bool CanRequestAds() const { return status == ConsentStatus::NotRequired || status == ConsentStatus::Obtained; }

    /// The terms and conditions, once, for players who need no consent form. Ends when they were read.
    Task<> ShowTerms(std::string product);

private:
    ConsentStatus status = ConsentStatus::Unknown;
    bool isGiven = false;
};
