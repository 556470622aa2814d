// What the stand-ins for outside services have in common. Each is the running game's one, Statics<CloudStore>(), and
// answers in a later frame, on the main thread. How it answers is data: content/services/replies.json, or a test says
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
    int times = -1;         // so many requests, and then as usual; -1: all
    FIELDS(ServiceReply, NoBase, to, delaySeconds, isSilent, failure, message, times)
};

class ServiceSettings : public ConfigAsset {
public:
    std::vector<ServiceReply> replies;
    FIELDS(ServiceSettings, ConfigAsset, replies)
};

class Services {
public:
    /// Every stand-in awaits it before it does what it was asked: the answer's delay, its failure, or its absence.
    static Task<> Reply(std::string to);
    static void Script(ServiceReply);  // it takes the place of an earlier one for the same requests

    // What a stand-in remembers over a restart: a file of its own in the data folder.
    template <class T> static void Read(std::string_view file, T& record);
    /// False when the disk refuses: an outside service would not have answered either.
    template <class T> static bool Keep(std::string_view file, const T& record) { return KeepFile(file, Write(record)); }

    // What travels as JSON. Unknown keys are passed over; a text that is no JSON throws a JsonError.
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
        SetAside(file, why);  // the service begins anew
    }
}
template <class T>
T Services::Parse(std::string_view what, std::string text) {
    JsonDocument document(std::string(what), std::move(text));
    T record;
    Reader(document, NoNames(), Form::Saved).Read(record, document.GetRoot());
    return record;
}
