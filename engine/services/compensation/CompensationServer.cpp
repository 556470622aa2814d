/*
 * Answers compensation requests at a local address in place of a web server. ServeCompensations()
 * waits for the scripted reply, then passes a POST to Claim() and other methods to Check(), and
 * sends the result back as JSON. Debts and claimed ids are two lists in one saved record.
 */
#include "engine/services/compensation/CompensationServer.h"
#include "engine/net/Http.h"

static Task<HttpAnswer> ServeCompensations(HttpRequest request) {
    bool isClaim = request.method == "POST";
    co_await Services::Reply(isClaim ? "compensation.claim" : "compensation.check");
    auto& server = Statics<CompensationServer>();
    if (!isClaim) co_return HttpAnswer{.status = 200, .body = Services::Write(server.Check())};
    std::string wanted = Services::Parse<CompensationData>("claim", request.body).compensationId;
    co_return HttpAnswer{.status = 200, .body = Services::Write(server.Claim(wanted))};
}
// Constructed before main() uses it, this static object ties the address to the handler.
static const LocalServer compensations(CompensationServer::address, ServeCompensations);

void CompensationServer::Owe(CompensationData owed) {
    kept.compensations.push_back(std::move(owed));
    Services::Keep("compensations", kept);
}

CompensationCheckResponse CompensationServer::Check() const {
    CompensationCheckResponse answer{.success = true};
    for (auto& one : kept.compensations)
        if (!IsClaimed(one)) answer.compensations.push_back(one);
    answer.hasCompensation = !answer.compensations.empty();
    return answer;
}

CompensationClaimResponse CompensationServer::Claim(const std::string& compensationId) {
    auto owed = std::ranges::find(kept.compensations, compensationId, &CompensationData::compensationId);
    if (owed == kept.compensations.end()) return {.error = "There is no such compensation."};
    // The debt stays in its list and only its id is noted, once. So a repeated claim still finds
    // the rewards, while Check() no longer offers them.
    if (!IsClaimed(*owed)) kept.claimed.push_back(compensationId);
    Services::Keep("compensations", kept);
    return {.success = true, .compensationId = compensationId, .claimedRewards = owed->rewards};
}
