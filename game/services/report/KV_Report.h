// The player's error report to the support: writes all of his progress, encrypted, into the file report.data, and opens a mail
// with that file and a few words about the device. Then a message tells him where the report went.
#pragma once
#include "engine/shared/SceneLocal.h"
#include "engine/text/Texts.h"
#include "engine/time/Routine.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include <filesystem>

class KV_AgroupSave;
class KV_ReportSecurityKey;
class SaveOthers;

/// The names of countries by their codes: "GB".
class CountryNames : public ConfigAsset {
public:
    OrderedMap<std::string, std::string> names;
    FIELDS(CountryNames, ConfigAsset, names)
};

class KV_Report : public Component {
public:
    Usual<KV_AgroupSave> cloudSave;
    Usual<SaveOthers> looseValues;
    Usual<KV_ReportSecurityKey> keyStore{"ReportKey"};
    Usual<CountryNames> countries;
    LocalizedString reportText;             // the mail begins with it
    std::string supportAddress;             // empty: the player chooses the recipient
    std::vector<std::string> mailPrograms;  // those that the device offers first
    LocalizedString title, failed, fine;    // of the message to the player
    TextWith<1> mailed, kept, unreadable;   // {0}: the file's path; unreadable: it was mailed, but the support has no key for the file

    virtual void Report() { SendReport(); }
    std::string Encrypt(const std::string& plain) const;
    static std::string GetSubject();
    std::string GenerateReportString() const;
    std::string GetCountryFromRegionInfo() const;

    FIELDS(KV_Report, Component, cloudSave, looseValues, keyStore, countries, reportText, supportAddress, mailPrograms, title,
           mailed, kept, unreadable, failed, fine)
    OPERATIONS(KV_Report, Report)

protected:
    Task<> SendReport();

private:
    std::filesystem::path WriteFile() const;
    void Tell(const std::string& text) const;
};

/// The error report on the loading screen, which waits until it is done.
class KV_ReportLoading : public KV_Report {
public:
    Needed<DoneFlag> ready;
    Ref<SceneObject> offer;      // the report's button, which appears only if loading takes long
    float secondsToOffer = 6;
    Ref<UIWindow> told;          // the message's window: loading waits until it is closed

    void Report() override { ReportAndGoOn(); }
    FIELDS(KV_ReportLoading, KV_Report, ready, offer, secondsToOffer, told)

protected:
    void OnFirstFrame() override;

private:
    Task<> ReportAndGoOn();
};
