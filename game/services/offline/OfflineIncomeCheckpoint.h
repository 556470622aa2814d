// Pays an offline income so that no kill loses it, doubles it, or takes a coupon for nothing. The claim is stored first; then
// the wallets change, then the time from which the next one counts, and last the claim goes. What a kill interrupts is finished
// from the stored claim. Each operation of the store has been committed when it returns, or throws.
#pragma once
#include "game/economy/types.h"
#include "game/save/SavedValues.h"
#include <stdexcept>

/// No further attempt could finish such a claim. No wallet was touched.
struct DamagedClaim : std::runtime_error {
    using runtime_error::runtime_error;
};

class IOfflineIncomeCheckpointStore {
public:
    virtual ~IOfflineIncomeCheckpointStore() = default;
    virtual Saved<OfflineIncomeClaim> ReadClaim() = 0;  // none if nothing is pending
    virtual std::string ReadTime() = 0;
    virtual double ReadBalance(const std::string& currencyName) = 0;
    virtual void WriteClaim(const Saved<OfflineIncomeClaim>&) = 0;
    virtual void ApplyBalance(OfflineIncomeBalance&, bool recovering) = 0;  // marks it, too
    virtual void FlushBalances() = 0;
    virtual void WriteTime(const std::string&) = 0;
    virtual void ClearClaim() = 0;
};

class OfflineIncomeCheckpoint {
public:
    explicit OfflineIncomeCheckpoint(IOfflineIncomeCheckpointStore& store) : store(store) {}

    /// Says what was paid: an older claim that was still pending goes first, and the new one is dropped.
    Saved<OfflineIncomeClaim> Commit(const Saved<OfflineIncomeClaim>&);
    Saved<OfflineIncomeClaim> Recover();  // none if nothing was pending
    static void Validate(const OfflineIncomeClaim&);

private:
    void Complete(const Saved<OfflineIncomeClaim>&, bool recovering);
    void CheckWallets(const OfflineIncomeClaim&);
    void Apply(OfflineIncomeBalance&, bool recovering);

    IOfflineIncomeCheckpointStore& store;
};
