// Sends the people who help what they need to find an error: all of the player's progress, encrypted, in the file report.data, and a few
// words about the device. The player hears where that went.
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
    LocalizedString reportText;             // begins the mail
    std::string supportAddress;             // empty: the player says whom it goes to
    std::vector<std::string> mailPrograms;  // that a device offers first
    LocalizedString title, failed, fine;    // what he hears
    TextWith<1> mailed, kept, unreadable;   // with the file's place; the last where the support has no key for it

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

/// A report on the loading screen, which waits for it.
class KV_ReportLoading : public KV_Report {
public:
    Needed<DoneFlag> ready;
    Ref<SceneObject> offer;      // the button, which only appears when loading takes long
    float secondsToOffer = 6;
    Ref<UIWindow> told;          // which he may read to its end

    void Report() override { ReportAndGoOn(); }
    FIELDS(KV_ReportLoading, KV_Report, ready, offer, secondsToOffer, told)

protected:
    void OnFirstFrame() override;

private:
    Task<> ReportAndGoOn();
};
