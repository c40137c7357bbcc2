#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/members.h"

/// A length of time, in ticks of 100 ns. "Total" values are the whole length in that unit, the others what a clock
/// would show of it: 90 minutes have 1 hour, 30 minutes and a total of 1.5 hours.
struct TimeSpan {
  static constexpr int64_t kSecond = 10'000'000;
  static constexpr int64_t kDay = 86'400 * kSecond;

  int64_t ticks = 0;

  /// What is too long (or no number) becomes longer than any two dates are apart.
  static TimeSpan Seconds(double seconds);
  static TimeSpan Minutes(double minutes) { return Seconds(minutes * 60); }
  static TimeSpan Hours(double hours) { return Seconds(hours * 3600); }
  static TimeSpan Days(double days) { return Seconds(days * 86'400); }

  int Days() const { return static_cast<int>(ticks / kDay); }
  int Hours() const { return static_cast<int>(ticks / (3600 * kSecond) % 24); }
  int Minutes() const { return static_cast<int>(ticks / (60 * kSecond) % 60); }
  int Seconds() const { return static_cast<int>(ticks / kSecond % 60); }
  int Milliseconds() const { return static_cast<int>(ticks / (kSecond / 1000) % 1000); }
  double TotalSeconds() const { return static_cast<double>(ticks) / kSecond; }
  double TotalMinutes() const { return TotalSeconds() / 60; }
  double TotalHours() const { return TotalSeconds() / 3600; }
  double TotalDays() const { return TotalSeconds() / 86'400; }

  TimeSpan operator+(TimeSpan other) const { return {ticks + other.ticks}; }
  TimeSpan operator-(TimeSpan other) const { return {ticks - other.ticks}; }
  auto operator<=>(const TimeSpan&) const = default;
};

/// A date with its time of day, from year 1 to 9999, as ticks of 100 ns since the start of year 1. Saves and servers
/// keep that number. Whether it is local or universal time is up to who made it; sums stop at both ends of the range.
class DateTime {
 public:
  constexpr DateTime() = default;
  explicit DateTime(int64_t ticks);
  /// A day that does not exist (31 June) becomes the one so many days after the last real one.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime FromUnixSeconds(double seconds);
  /// By the device's clock, which the player can change; `Now` in its time zone.
  static DateTime UtcNow();
  static DateTime Now() { return UtcNow().UtcToLocal(); }

  int64_t Ticks() const { return m_ticks; }
  double UnixSeconds() const;
  int64_t UnixMilliseconds() const;
  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  int Millisecond() const { return TimeOfDay().Milliseconds(); }
  /// 0 is Sunday.
  int DayOfWeek() const;
  int DayOfYear() const;
  DateTime Date() const { return DateTime(m_ticks - TimeOfDay().ticks); }
  TimeSpan TimeOfDay() const { return {m_ticks % TimeSpan::kDay}; }

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const { return *this + TimeSpan{-span.ticks}; }
  TimeSpan operator-(DateTime other) const { return {m_ticks - other.m_ticks}; }
  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::Seconds(seconds); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::Minutes(minutes); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::Hours(hours); }
  DateTime AddDays(double days) const { return *this + TimeSpan::Days(days); }
  /// 31 January plus one month is the last day of February.
  DateTime AddMonths(int months) const;
  auto operator<=>(const DateTime&) const = default;

  /// By the device's time zone.
  DateTime UtcToLocal() const;
  DateTime LocalToUtc() const;

  /// Letters of a pattern: yyyy yy, MMMM MMM MM M, dddd ddd dd d, HH H (0 to 23), hh h (1 to 12), mm m, ss s, fff, tt
  /// (AM, PM) and zzz (+01:00: this is local time). All else stands for itself. Names are English.
  std::string Text(std::string_view pattern = "M/d/yyyy h:mm:ss tt") const;
  /// The text must fit the whole pattern. With zzz the result is local time.
  static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern);
  /// Any of the usual forms: "12/31/2023 11:59:59 PM", "2023-12-31 23:59", "2023-12-31T23:59:59Z", "12/31/2023", "Sun,
  /// 31 Dec 2023 23:59:59 GMT"; with a zone the result is local time.
  static std::optional<DateTime> Parse(std::string_view text);
  /// "2023-12-31T23:59:59.5", as records write it.
  std::string IsoText() const;

 private:
  int64_t m_ticks = 0;
};

template <>
struct MemberTypeOf<DateTime> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  std::string Text(const void* value) const override { return static_cast<const DateTime*>(value)->IsoText(); }
  /// Universal time, marked by a "Z", stays what it is; any other zone gives local time.
  bool SetText(void* value, std::string_view text) const override;
};
