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

/// Each month has its own record, and a clock that is put back finds the old one.
std::string ThisMonth() {
  const DateTime now = DeviceClock::Now();
  return fmt::format("store_spent_{}_{:02}", now.Year(), now.Month());
}

int CentsLeft() { return std::max(Allowance() - PhoneMemory().GetInt(ThisMonth()), 0); }

}  // namespace

double StoreAccount::Dollars() { return CentsLeft() / 100.0; }

bool StoreAccount::Pay(double dollars) {
  const int cents = ToCents(dollars);
  if (cents > CentsLeft()) return false;
  PhoneMemory().SetInt(ThisMonth(), PhoneMemory().GetInt(ThisMonth()) + cents);
  return PhoneMemory().Save();
}
