// Requests to web servers. They are sent on a thread of their own, and the answers arrive on the main thread.
//   HttpAnswer answer = co_await Http::Send({.address = address, .seconds = 8});
//   if (answer.HasSucceeded()) Read(answer.body);
// A game whose time is simulated never uses the web: its requests fail, unless a test answers them with Http::Serve.
#pragma once
#include "engine/time/Routine.h"
#include <functional>
#include <string>
#include <vector>

struct HttpRequest {
    std::string address;
    std::string method = "GET";
    std::string body = {};                                        // sent with POST and PUT
    std::vector<std::pair<std::string, std::string>> headers = {};
    double seconds = 10;                                          // until the request fails
    bool wantsBody = true;                                        // false: the answer is complete with its headers
};

enum class HttpFailure { None, ConnectionError, ProtocolError, DataProcessingError };
const char* NameOf(HttpFailure);

struct HttpAnswer {
    int status = 0;  // 0: no answer arrived
    std::string body;
    std::vector<std::pair<std::string, std::string>> headers;
    HttpFailure failure = HttpFailure::None;  // ProtocolError: a status of 400 or more
    std::string error;

    bool HasSucceeded() const { return failure == HttpFailure::None; }
    std::string GetHeader(std::string_view name) const;  // the name may be in upper or lower case
};

class Http {
public:
    static Task<HttpAnswer> Send(HttpRequest request);
    /// Text for use in an address: "a b&c" is "a%20b%26c".
    static std::string Escape(std::string_view);

    /// For tests: a function that answers all requests, in the next frame. If it returns nothing, the request runs into its time limit.
    using Server = std::function<std::optional<HttpAnswer>(const HttpRequest&)>;
    static void Serve(Server);

    static void Advance();  // the application calls it once a frame
};

/// A server inside of this program. It gets all requests whose address begins with its own, and they never reach the web.
///   static const LocalServer server("local://compensations", [](HttpRequest request) { return Answer(std::move(request)); });
struct LocalServer {
    using Serve = Task<HttpAnswer> (*)(HttpRequest);
    LocalServer(std::string_view address, Serve);

    std::string_view address;
    Serve serve;
};
