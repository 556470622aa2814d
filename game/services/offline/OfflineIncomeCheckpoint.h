// Pays an offline income so that a kill of the program neither loses it nor doubles it, nor takes a coupon for nothing. First
// the claim is saved; then the wallets change, then the time from which the next income counts, and last the claim is
// deleted. If a kill interrupts that, the saved claim is finished later. Each operation of the store has saved its change
// when it returns, or throws.
#pragma once
#include "game/economy/types.h"
#include "game/save/SavedValues.h"
#include <stdexcept>

/// Thrown for a claim that no further attempt could finish. No wallet was changed.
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
    virtual void ApplyBalance(OfflineIncomeBalance&, bool recovering) = 0;  // also marks it as applied
    virtual void FlushBalances() = 0;
    virtual void WriteTime(const std::string&) = 0;
    virtual void ClearClaim() = 0;
};

class OfflineIncomeCheckpoint {
public:
    explicit OfflineIncomeCheckpoint(IOfflineIncomeCheckpointStore& store) : store(store) {}

    /// Pays the claim and returns it. If an older one is still pending, that one is paid and returned, and the new one dropped.
    Saved<OfflineIncomeClaim> Commit(const Saved<OfflineIncomeClaim>&);
    Saved<OfflineIncomeClaim> Recover();  // none if nothing was pending
    static void Validate(const OfflineIncomeClaim&);

private:
    void Complete(const Saved<OfflineIncomeClaim>&, bool recovering);
    void CheckWallets(const OfflineIncomeClaim&);
    void Apply(OfflineIncomeBalance&, bool recovering);

    IOfflineIncomeCheckpointStore& store;
};
