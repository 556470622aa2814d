// Spends a currency and reports to analytics what it was spent on. Pay through Spend(), so that the reports miss no payment.
#pragma once
#include <string>

enum class Currency;

/// True if the wallet holds at least the amount. Only needed to show a price as affordable: Spend() checks by itself.
bool CanPay(Currency, double amount);
/// Returns false and changes nothing if the wallet holds less than the amount.
bool Spend(Currency, double amount, const std::string& reason, const std::string& placement, const std::string& detail = "");
