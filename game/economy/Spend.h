// Takes something out of a wallet and reports what it was for, so that no payment is missing in the reports.
#pragma once
#include <string>

enum class Currency;

/// Whoever has just that much can. For what a button shows: Spend looks itself.
bool CanPay(Currency, double amount);
/// False, and nothing happens, when there is less than that.
bool Spend(Currency, double amount, const std::string& reason, const std::string& placement, const std::string& detail = "");
