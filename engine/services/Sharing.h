// What leads out of the game: a rating in the store, the share sheet, a page in the browser, the clipboard. Each use goes to Reports
// as "device".
#pragma once
#include "engine/services/Service.h"

class ReviewService {
public:
    /// Information that the launch needs; a ServiceFailure when the store has none.
    Task<std::string> RequestReviewFlow();
    Task<> LaunchReviewFlow(std::string information);
};

struct ShareSheet {
    std::string recipient, subject, text;
    std::vector<std::string> attachments, preferredTargets;
    /// Ends when the sheet was closed, and returns the chosen target, or none. The stand-in only knows the mail program, which gets the
    /// text; the player has to add the attachments.
    Task<std::optional<std::string>> Open() const;
};

/// Opens it in the player's browser; headless it is only reported.
void OpenWebPage(const std::string& address);

/// Lets the player paste it elsewhere; headless it is only reported.
void CopyToClipboard(const std::string& text);
