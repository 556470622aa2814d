// Both preference stores, and how they are written as rows of a file. The hidden store's rows are scrambled with a secret that is made
// for each installation and lies in the same file.
#pragma once
#include "engine/prefs/PreferenceDatabase.h"

class PreferenceStores {
public:
    Preferences plain, hidden;

    void Take(PreferenceRow);  // a row that was read; the secret must come first
    std::vector<PreferenceRow> GetRows() const;
    std::size_t Count() const { return plain.entries.size() + hidden.entries.size(); }

    bool HaveChanged() const { return !plain.changed.empty() || !hidden.changed.empty(); }
    void WriteChanges(PreferenceDatabase&) const;
    void ForgetChanges();  // after they were written

    const std::string& GetSecret() const { return secret; }  // empty: there was none, or it couldn't be read
    void KeepSecret();                                       // the one that was read, or makes a new one
    static bool IsSecret(const PreferenceRow&);

private:
    PreferenceRow ToRow(int store, const Preferences::Entries::value_type&) const;
    std::string Hide(std::string text) const;

    std::string secret;
};
