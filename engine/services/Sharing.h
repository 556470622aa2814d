// Ways out of the game: a rating in the store, the share sheet, a page in the browser. What went out is in Reports
// "device".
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
    /// Ends when the sheet was closed: the target that was chosen, or none. The stand-in only knows the mail program, which gets the
    /// text; attachments are the player's to add.
    Task<std::optional<std::string>> Open() const;
};

/// Opens it in the player's browser; headless it is only reported.
void OpenWebPage(const std::string& address);

/// Lets the player paste it elsewhere; headless it is only reported.
void CopyToClipboard(const std::string& text);
