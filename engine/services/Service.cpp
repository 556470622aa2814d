#include "engine/services/Service.h"
#include "engine/data/Content.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Application.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include <fstream>

REGISTER(ServiceSettings);

namespace {
// Holds copies of the configured replies, because Take() counts their times down.
struct ReplyBook {
    std::vector<ServiceReply> replies;
    ReplyBook() {
        for (auto* settings : Statics<Content>().All<ServiceSettings>())
            replies.insert(replies.end(), settings->replies.begin(), settings->replies.end());
    }
    ServiceReply Take(std::string_view request) {
        for (auto& reply : replies) {
            // "cloud" matches "cloud" and "cloud.save", but not "cloudy.save": the prefix must end
            // at a dot.
            bool isMeant = request == reply.to || (request.starts_with(reply.to) && request[reply.to.size()] == '.');
            // A used-up entry is passed over, so a later match can answer. With times = 2, the
            // third request gets past it; -1 is never counted down.
            if (!isMeant || reply.times == 0) continue;
            if (reply.times > 0) --reply.times;
            return reply;
        }
        return {};
    }
};
struct NamesOfNothing final : Names {
    void Find(std::string_view, std::vector<Object*>&) const override {}
    std::vector<std::string> All() const override { return {}; }
};
}  // namespace

Task<> Services::Reply(std::string to) {
    ServiceReply reply = Statics<ReplyBook>().Take(to);
    if (reply.isSilent) {
        Answer<> never;
        co_await never;
    }
    // Even a reply without delay takes a frame, so callers never get their answer within the call.
    if (reply.delaySeconds > 0) co_await RealSeconds{double(reply.delaySeconds)};
    else co_await NextFrame{};
    if (reply.failure != ServiceError::None)
        throw ServiceFailure(reply.failure, reply.message.empty() ? to + " was refused" : reply.message);
}

void Services::Script(ServiceReply reply) {
    auto& replies = Statics<ReplyBook>().replies;
    std::erase_if(replies, [&](auto& known) { return known.to == reply.to; });
    // In front, it wins over configured replies, even over ones that name the request more
    // exactly.
    replies.insert(replies.begin(), std::move(reply));
}

static std::filesystem::path PathOf(std::string_view file) {
    auto& data = Application::Get().GetOptions().data;
    return data.empty() ? data : data / "services" / fmt::format("{}.json", file);
}

std::string Services::ReadFile(std::string_view file) {
    auto path = PathOf(file);
    std::error_code problem;
    if (!std::filesystem::is_regular_file(path, problem)) return {};  // reading a folder would throw
    std::ifstream stream(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

bool Services::KeepFile(std::string_view file, const std::string& text) {
    auto path = PathOf(file);
    // Without a data folder nothing is remembered, and that counts as success.
    if (path.empty()) return true;
    if (!Statics<PreferenceFile>().HoldsFolder()) return false;  // this run's record may be older than the other game's
    try {
        Files::Replace(path, text);
        return true;
    } catch (const std::exception& problem) {
        Log::Warning("{} could not be written: {}", path.string(), problem.what());
        return false;
    }
}

void Services::SetAside(std::string_view file, const JsonError& why) {
    auto path = PathOf(file), aside = path;
    std::error_code problem;
    // Moved away, the unreadable text survives the next KeepFile(). The error code keeps a failed
    // rename from throwing.
    std::filesystem::rename(path, aside += ".damaged", problem);
    Log::Warning("{} can't be read ({}) and was set aside", path.string(), why.what());
}

const Names& Services::NoNames() { return Statics<NamesOfNothing>(); }
