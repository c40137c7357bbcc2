#include "device/store_account.h"

#include <fmt/format.h>

#include <cmath>

#include "device/phone_memory.h"
#include "engine/app/device_clock.h"
#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"

namespace {

constexpr const char* kAccount = "services/store_account.txt";

int ToCents(double dollars) { return static_cast<int>(std::lround(dollars * 100)); }

int Allowance() {
  int cents = 0;
  ReadLines({kAccount, ContentFiles::Read(kAccount).value_or("")}, [&](const std::string& line) {
    Words words(line);
    const std::string what = words.Next("\"allowance\"");
    if (what != "allowance") throw std::runtime_error("\"" + what + "\" is not \"allowance\"");
    cents = ToCents(words.Number("dollars a month"));
  });
  return cents;
}

constexpr const char* kBalance = "store_balance";

/// Each month has its own record of what it has brought, so that a clock that is put back brings nothing twice.
void TakeThisMonthsAllowance() {
  const DateTime now = DeviceClock::Now();
  const std::string month = fmt::format("store_allowance_{}_{:02}", now.Year(), now.Month());
  const int missing = Allowance() - PhoneMemory().GetInt(month);
  if (missing == 0) return;
  PhoneMemory().SetInt(month, Allowance());
  PhoneMemory().SetInt(kBalance, std::max(PhoneMemory().GetInt(kBalance) + missing, 0));
}

int CentsLeft() {
  TakeThisMonthsAllowance();
  return PhoneMemory().GetInt(kBalance);
}

}  // namespace

double StoreAccount::Dollars() { return CentsLeft() / 100.0; }

bool StoreAccount::Pay(double dollars, const std::function<bool()>& handOut) {
  const int cents = ToCents(dollars), before = CentsLeft();
  if (cents > before) return false;
  PhoneMemory().SetInt(kBalance, before - cents);
  if (handOut()) return true;
  PhoneMemory().SetInt(kBalance, before);  // or it would be taken as soon as the disk has room again
  return false;
}
