// Both preference stores, and how they stand in a file: as rows, the hidden one's behind a secret that was made for this
// installation and that lies beside them.
#pragma once
#include "engine/prefs/PreferenceDatabase.h"

class PreferenceStores {
public:
    Preferences plain, hidden;

    void Take(PreferenceRow);  // one that was read, the secret first
    std::vector<PreferenceRow> GetRows() const;
    std::size_t Count() const { return plain.entries.size() + hidden.entries.size(); }

    bool HaveChanged() const { return !plain.changed.empty() || !hidden.changed.empty(); }
    void WriteChanges(PreferenceDatabase&) const;
    void ForgetChanges();  // they have been written

    const std::string& GetSecret() const { return secret; }  // empty: there was none, or it couldn't be read
    void KeepSecret();                                       // the one that was read, else a new one
    static bool IsSecret(const PreferenceRow&);

private:
    PreferenceRow ToRow(int store, const Preferences::Entries::value_type&) const;
    std::string Hide(std::string text) const;

    std::string secret;
};
