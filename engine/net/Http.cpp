/*
 * Answers a request in one of three ways, chosen by Send: a LocalServer in the program, the
 * function given to Serve, or the web. For the web, a Transfer passes from the main thread to the
 * thread of Line, which runs it with libcurl and puts it into done. Advance fetches it from there
 * on the main thread and hands its answer to the waiting coroutine, so without Advance no answer
 * from the web arrives. The lists waiting and done are the crossing points, and one lock guards
 * both.
 */
#include "engine/net/Http.h"
#include "engine/text/Ascii.h"
#include "engine/time/GameClock.h"
#include "engine/time/TimeLimit.h"
#include <curl/curl.h>
#include <dlfcn.h>
#include <fmt/format.h>
#include <algorithm>
#include <atomic>
#include <mutex>
#include <thread>

const char* NameOf(HttpFailure failure) {
    // In the order of HttpFailure, whose value is the index: a new failure needs its name at the
    // same position.
    constexpr const char* names[] = {"None", "ConnectionError", "ProtocolError", "DataProcessingError"};
    return names[int(failure)];
}

static bool IsSameWord(std::string_view a, std::string_view b) {
    auto lower = [](char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter + 32) : letter; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

// Returns the first match if a header occurs several times. A missing header and an empty one look
// the same.
std::string HttpAnswer::GetHeader(std::string_view name) const {
    for (auto& [known, value] : headers)
        if (IsSameWord(known, name)) return value;
    return {};
}

std::string Http::Escape(std::string_view text) {
    std::string escaped;
    for (unsigned char letter : text) {
        // Setting bit 32 turns capitals into small letters, so one range covers both. Text is
        // escaped byte by byte: an é in UTF-8 becomes %C3%A9.
        bool isPlain = (letter | 32) >= 'a' && (letter | 32) <= 'z';
        isPlain |= (letter >= '0' && letter <= '9') || std::string_view("-_.~").find(char(letter)) != std::string_view::npos;
        escaped += isPlain ? std::string(1, char(letter)) : fmt::format("%{:02X}", letter);
    }
    return escaped;
}

// ---- the thread that speaks to the servers ----

namespace {
/// libcurl, loaded with the first request: it brings thirty other libraries, and no start should wait for them.
struct Library {
    // Must stay the first member, since the initialisers below read it in the order of
    // declaration.
    void* handle = dlopen("libcurl.so.4", RTLD_NOW);
    std::string problem = handle ? "" : dlerror();
// Declares a pointer with the name and type of the function in curl's header, and looks it up
// under that name. Without the library it is null, so AskTheWeb checks handle before it makes a
// Line.
#define CURL_FUNCTION(name) decltype(::name)* name = handle ? reinterpret_cast<decltype(::name)*>(dlsym(handle, #name)) : nullptr
    CURL_FUNCTION(curl_easy_cleanup);
    CURL_FUNCTION(curl_easy_getinfo);
    CURL_FUNCTION(curl_easy_init);
    CURL_FUNCTION(curl_easy_setopt);
    CURL_FUNCTION(curl_easy_strerror);
    CURL_FUNCTION(curl_global_init);
    CURL_FUNCTION(curl_multi_add_handle);
    CURL_FUNCTION(curl_multi_cleanup);
    CURL_FUNCTION(curl_multi_info_read);
    CURL_FUNCTION(curl_multi_init);
    CURL_FUNCTION(curl_multi_perform);
    CURL_FUNCTION(curl_multi_poll);
    CURL_FUNCTION(curl_multi_remove_handle);
    CURL_FUNCTION(curl_multi_setopt);
    CURL_FUNCTION(curl_multi_wakeup);
    CURL_FUNCTION(curl_slist_append);
    CURL_FUNCTION(curl_slist_free_all);
#undef CURL_FUNCTION
};
const Library& Curl() {
    static const Library library;
    return library;
}

constexpr std::size_t largestBody = 32 << 20;

/// CURLMOPT_QUICK_EXIT: newer libraries need it besides CURLOPT_QUICK_EXIT. Older ones refuse it, and their headers don't name it.
constexpr auto quickExit = CURLMoption(21);

/// One request and its answer. The other thread owns it until it is done.
struct Transfer {
    HttpRequest request;
    HttpAnswer answer;
    // Shared with the coroutine in AskTheWeb, which keeps its own reference because the Transfer
    // moves to the other thread.
    std::shared_ptr<Answer<HttpAnswer>> asker;
    CURL* curl = nullptr;
    curl_slist* headers = nullptr;
    // libcurl writes here during the transfer and also keeps pointers to the Transfer itself. It
    // must therefore not change its address, which is why it is passed round as a TransferRef.
    char error[CURL_ERROR_SIZE] = "";

    ~Transfer() {
        Curl().curl_slist_free_all(headers);
        if (curl) Curl().curl_easy_cleanup(curl);
    }
    void Prepare();
    void Finish(CURLcode);
    static std::size_t TakeBody(const char* data, std::size_t, std::size_t size, void* self);
    static std::size_t TakeHeader(const char* data, std::size_t, std::size_t size, void* self);
};
using TransferRef = std::unique_ptr<Transfer>;

/// The thread that sends the requests.
class Line {
public:
    // The global setup comes before any other call to libcurl, and multi must exist before the
    // thread starts to use it.
    Line() {
        Curl().curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = Curl().curl_multi_init();
        Curl().curl_multi_setopt(multi, quickExit, 1L);
        thread = std::thread([this] { Run(); });
    }
    ~Line() {
        // The order matters: the flag is set before the wake-up, so that the thread sees it when
        // its poll returns. After the join, running belongs to this thread. The handles leave
        // multi before they are cleaned up, and multi goes last.
        isOver = true;
        Curl().curl_multi_wakeup(multi);
        thread.join();
        for (auto& transfer : running) Curl().curl_multi_remove_handle(multi, transfer->curl);
        running.clear();
        Curl().curl_multi_cleanup(multi);
    }
    void Send(TransferRef transfer) {
        { std::lock_guard guard(lock); waiting.push_back(std::move(transfer)); }
        // Without this, a new request could wait for up to a second until the poll in Run returns.
        Curl().curl_multi_wakeup(multi);
    }
    std::vector<TransferRef> TakeDone() {
        std::lock_guard guard(lock);
        // Takes the whole list at once, so the lock is not held while the caller hands out the
        // answers.
        return std::exchange(done, {});
    }

private:
    void Run();
    void Begin();
    void Collect();

    CURLM* multi;
    // Started in the constructor's body: an initialiser here would let it run before the members
    // below exist.
    std::thread thread;
    std::atomic<bool> isOver = false;
    std::vector<TransferRef> running;  // only used by the thread
    std::mutex lock;
    std::vector<TransferRef> waiting, done;
};

struct Office {
    std::unique_ptr<Line> line;
    Http::Server server;
};
}  // namespace

std::size_t Transfer::TakeBody(const char* data, std::size_t, std::size_t size, void* self) {
    // The names are bound by position, so they must follow the order of the fields in Transfer.
    auto& [request, answer, asker, curl, headers, error] = *static_cast<Transfer*>(self);
    // Fewer bytes than were offered make libcurl stop with CURLE_WRITE_ERROR. Finish tells the two
    // cases apart by wantsBody: an unwanted body is a success, one above 32 MiB a failure.
    if (!request.wantsBody || answer.body.size() + size > largestBody) return 0;  // ends the transfer
    answer.body.append(data, size);
    return size;
}

std::size_t Transfer::TakeHeader(const char* data, std::size_t, std::size_t size, void* self) {
    auto& answer = static_cast<Transfer*>(self)->answer;
    // libcurl passes one whole header line at a time, with its line end. "Location:  /a" is stored
    // as "Location" and "/a".
    std::string_view line(data, size);
    while (!line.empty() && Ascii::IsSpace(line.back())) line.remove_suffix(1);
    if (line.starts_with("HTTP/")) answer.headers.clear();  // those of the redirection that led here
    if (auto colon = line.find(':'); colon != std::string_view::npos) {
        std::string_view value = line.substr(colon + 1);
        // If the value has nothing but spaces, the search returns npos, and the minimum makes the
        // value empty.
        value.remove_prefix(std::min(value.find_first_not_of(' '), value.size()));
        answer.headers.emplace_back(line.substr(0, colon), value);
    }
    return size;
}

// Runs on the thread of Line, just before the transfer joins multi.
void Transfer::Prepare() {
    curl = Curl().curl_easy_init();
    Curl().curl_easy_setopt(curl, CURLOPT_URL, request.address.c_str());
    Curl().curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    bool isSecret = IsSameWord(std::string_view(request.address).substr(0, 6), "https:");
    Curl().curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, isSecret ? "https" : "http,https");  // never leave https
    Curl().curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);  // else it waits for names that can't be resolved, beyond the time limit
    Curl().curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    Curl().curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
    // Signals would be used for time limits otherwise, which doesn't go with several threads.
    Curl().curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    // To libcurl 0 means no limit at all, so a limit of zero or less becomes one millisecond.
    Curl().curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(std::max(request.seconds, 0.001) * 1000));
    Curl().curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, error);
    Curl().curl_easy_setopt(curl, CURLOPT_PRIVATE, this);
    Curl().curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, TakeBody);
    Curl().curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    Curl().curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, TakeHeader);
    Curl().curl_easy_setopt(curl, CURLOPT_HEADERDATA, this);
    // The list copies each text, so the temporary string may go, but the list itself must last as
    // long as the transfer.
    for (auto& [name, value] : request.headers) headers = Curl().curl_slist_append(headers, (name + ": " + value).c_str());
    Curl().curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    if (request.method == "GET") return;
    // The explicit size lets a body contain zero bytes. libcurl doesn't copy the body either: it
    // reads it from request while sending.
    Curl().curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
    Curl().curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.body.c_str());
    if (request.method == "POST") return;  // if it is named, a redirected request is still a POST, but has no body
    // Any other method, such as PUT, is sent like a POST with its name replaced, body included.
    Curl().curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.method.c_str());
}

void Transfer::Finish(CURLcode result) {
    long status = 0;
    Curl().curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    answer.status = int(status);
    // A status of 400 or more isn't a failure to libcurl, so it is judged only for complete
    // answers. If a transfer breaks off after its status arrived, it is a ConnectionError or
    // DataProcessingError, with the status still filled in.
    bool isComplete = result == CURLE_OK || (result == CURLE_WRITE_ERROR && !request.wantsBody);
    if (!isComplete) {
        answer.failure = result == CURLE_WRITE_ERROR ? HttpFailure::DataProcessingError : HttpFailure::ConnectionError;
        answer.error = *error ? error : Curl().curl_easy_strerror(result);
    } else if (status >= 400) {
        answer.failure = HttpFailure::ProtocolError;
        answer.error = fmt::format("HTTP/1.1 {}", status);
    }
}

void Line::Run() {
    while (!isOver) {
        Begin();
        int count = 0;
        Curl().curl_multi_perform(multi, &count);
        Collect();
        // Sleeps until there is traffic or a wake-up, for at most a second. A wake-up sent before
        // the poll begins makes it return at once, so no request is missed in between.
        Curl().curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
}

void Line::Begin() {
    std::lock_guard guard(lock);
    for (auto& transfer : waiting) {
        transfer->Prepare();
        Curl().curl_multi_add_handle(multi, transfer->curl);
        running.push_back(std::move(transfer));
    }
    waiting.clear();
}

void Line::Collect() {
    int left = 0;
    while (CURLMsg* message = Curl().curl_multi_info_read(multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        CURL* curl = message->easy_handle;
        // Copied first, since the message is void once its handle is removed.
        CURLcode result = message->data.result;
        Curl().curl_multi_remove_handle(multi, curl);
        // Found in any case, because Begin puts each handle into multi and into running together.
        auto found = std::ranges::find(running, curl, [](auto& one) { return one->curl; });
        (*found)->Finish(result);
        std::lock_guard guard(lock);
        done.push_back(std::move(*found));
        running.erase(found);
    }
}

// ---- the main thread ----

static std::vector<LocalServer>& GetLocalServers() {
    // Inside a function, so that it exists for a LocalServer in any file, whatever the order in
    // which statics are built.
    static std::vector<LocalServer> all;
    return all;
}
// The list gets a copy, but the address is only a view: its text must last as long as the program,
// as a literal does.
LocalServer::LocalServer(std::string_view address, Serve serve) : address(address), serve(serve) { GetLocalServers().push_back(*this); }

// Anything derived from std::exception that is thrown on the way becomes a failed answer, so the
// caller has only one kind of failure to handle.
static Task<HttpAnswer> WithinLimit(Task<HttpAnswer> answer, double seconds) {
    try {
        co_return co_await WithTimeLimit(std::move(answer), seconds, "Request");
    } catch (const std::exception& why) {
        co_return HttpAnswer{.failure = HttpFailure::ConnectionError, .error = why.what()};
    }
}

static Task<HttpAnswer> AskTest(HttpRequest request) {
    // Waits even if the answer is ready, so a test can't come to rely on an answer in the same
    // frame.
    co_await NextFrame{};
    auto& server = Statics<Office>().server;
    HttpAnswer nobody{.failure = HttpFailure::ConnectionError, .error = "Cannot connect to destination host"};
    if (!server) co_return nobody;
    std::optional<HttpAnswer> answer = server(request);
    // No answer stands for a silent server: the request fails after its own time limit.
    if (!answer) {
        co_await RealSeconds{request.seconds};
        nobody.error = "Request timeout";
        co_return nobody;
    }
    // Gives a test's error status the same failure as one from the web, unless the test chose a
    // failure itself.
    if (answer->status >= 400 && answer->failure == HttpFailure::None) answer->failure = HttpFailure::ProtocolError;
    co_return *answer;
}

static Task<HttpAnswer> AskTheWeb(HttpRequest request) {
    if (!Curl().handle) co_return HttpAnswer{.failure = HttpFailure::ConnectionError, .error = Curl().problem};
    auto& line = Statics<Office>().line;
    // The thread starts with the first request that goes to the web.
    if (!line) line = std::make_unique<Line>();
    auto transfer = std::make_unique<Transfer>();
    auto asker = transfer->asker = std::make_shared<Answer<HttpAnswer>>();
    transfer->request = std::move(request);
    line->Send(std::move(transfer));
    co_return co_await *asker;
}

Task<HttpAnswer> Http::Send(HttpRequest request) {
    // Copied now, since request is moved away below.
    double seconds = request.seconds;
    auto& office = Statics<Office>();
    if (!office.server)
        for (auto& local : GetLocalServers())
            if (request.address.starts_with(local.address)) co_return co_await WithinLimit(local.serve(std::move(request)), seconds);
    if (office.server || Statics<GameClock>().IsSimulated()) co_return co_await AskTest(std::move(request));
    co_return co_await WithinLimit(AskTheWeb(std::move(request)), seconds);
}

// An empty function removes the server again, and Send goes back to its other ways.
void Http::Serve(Server server) { Statics<Office>().server = std::move(server); }

void Http::Advance() {
    auto& line = Statics<Office>().line;
    if (!line) return;
    // The lock is free by now, so code that is woken by an answer may send the next request.
    for (auto& transfer : line->TakeDone()) transfer->asker->Give(std::move(transfer->answer));
}
