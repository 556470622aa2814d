// What the local stand-ins for outside services (store, ads, cloud and so on) have in common. Each has one instance, Statics<CloudStore>(),
// and answers in a later frame, on the main thread. How it answers is set by content/services/replies.json, or by a test:
//   Services::Script({.to = "cloud.save", .failure = ServiceError::Request, .times = 2});
// "to" may name one request or all of a service, "cloud".
#pragma once
#include "engine/data/Registry.h"
#include "engine/object/ConfigAsset.h"
#include "engine/services/Reports.h"
#include "engine/time/Routine.h"
#include <set>

enum class ServiceError { None, Unknown, Request, Authentication, AlreadyLinked, Validation, RateLimit, NotInitialized, Refused };
NAMES(ServiceError, None, Unknown, Request, Authentication, AlreadyLinked, Validation, RateLimit, NotInitialized, Refused)

struct ServiceFailure : std::runtime_error {
    ServiceFailure(ServiceError code, const std::string& text) : runtime_error(text), code(code) {}
    ServiceError code;
};

struct ServiceReply {
    std::string to;
    float delaySeconds = 0;
    bool isSilent = false;  // no answer ever comes
    ServiceError failure = ServiceError::None;
    std::string message;
    int times = -1;         // for so many requests, and then they succeed again; -1: for all
    FIELDS(ServiceReply, NoBase, to, delaySeconds, isSilent, failure, message, times)
};

class ServiceSettings : public ConfigAsset {
public:
    std::vector<ServiceReply> replies;
    FIELDS(ServiceSettings, ConfigAsset, replies)
};

class Services {
public:
    /// Each stand-in awaits this before it does what was requested. It waits for the reply's delay, throws its failure, or never ends.
    static Task<> Reply(std::string to);
    static void Script(ServiceReply);  // for tests; replaces an earlier one with the same "to"

    // What a stand-in remembers over a restart is in a file of its own in the data folder.
    template <class T> static void Read(std::string_view file, T& record);
    /// Saves the record. False when the disk refuses, or another game has the folder: the stand-in should then fail as an outside
    /// service would.
    template <class T> static bool Keep(std::string_view file, const T& record) { return KeepFile(file, Write(record)); }

    // Records as JSON, and back. Unknown keys are skipped; a text that is no JSON throws a JsonError.
    template <class T> static std::string Write(const T& record) { return Save(record, NoNames()); }
    template <class T> static T Parse(std::string_view what, std::string text);

private:
    static std::string ReadFile(std::string_view file);
    static bool KeepFile(std::string_view file, const std::string& text);
    static void SetAside(std::string_view file, const JsonError& why);
    static const Names& NoNames();
};

template <class T>
void Services::Read(std::string_view file, T& record) {
    std::string text = ReadFile(file);
    if (text.empty()) return;
    try {
        record = Parse<T>(file, std::move(text));
    } catch (const JsonError& why) {
        SetAside(file, why);  // the service begins without a record
    }
}
template <class T>
T Services::Parse(std::string_view what, std::string text) {
    JsonDocument document(std::string(what), std::move(text));
    T record;
    Reader(document, NoNames(), Form::Saved).Read(record, document.GetRoot());
    return record;
}
