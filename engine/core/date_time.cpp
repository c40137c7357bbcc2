/*
 * Converts between ticks, calendar dates and text. The constructor from ticks holds a moment
 * within the calendar, and dates, sums and the clock all end in it, so the rest can count on ticks
 * that are neither negative nor past the last day. Text writes along a pattern and Reader reads
 * along one; both cut it with NextToken. Parse without a pattern tries a list of them. No moment
 * knows whether it is local or universal, so callers must keep track of that.
 */
#include "engine/core/date_time.h"

#include <fmt/format.h>

#include <chrono>
#include <ctime>

#include "engine/core/text.h"

using std::chrono::day, std::chrono::days, std::chrono::month, std::chrono::sys_days, std::chrono::year;

namespace {

// 9999 years of 365 days and 2424 leap days make 3,652,059 days; one tick less is the last moment
// of the last day.
constexpr int64_t kLastTick = 3'652'059 * TimeSpan::kDay - 1;  // 31 December 9999
constexpr sys_days kFirstDay = year(1) / 1 / 1;
// Days are counted from 1970, which puts year 1 at -719,162. The minus sign makes that the
// distance from year 1 to 1970.
constexpr int64_t kUnixStart = -kFirstDay.time_since_epoch().count() * TimeSpan::kDay;

constexpr const char* kMonths[] = {"January", "February", "March",     "April",   "May",      "June",
                                   "July",    "August",   "September", "October", "November", "December"};
constexpr const char* kWeekdays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

std::chrono::year_month_day DayOf(int64_t ticks) { return kFirstDay + days(ticks / TimeSpan::kDay); }

/// Local time minus universal time.
TimeSpan ZoneAt(DateTime utc) {
  const time_t time = static_cast<time_t>(utc.UnixSeconds());
  tm local{};
  localtime_r(&time, &local);
  return {local.tm_gmtoff * TimeSpan::kSecond};
}

/// The next run of one letter in a pattern, or a single other character.
std::string_view NextToken(std::string_view& pattern) {
  size_t length = 1;
  while (length < pattern.size() && pattern[length] == pattern[0] &&
         std::isalpha(static_cast<unsigned char>(pattern[0]))) {
    ++length;
  }
  const std::string_view token = pattern.substr(0, length);
  pattern.remove_prefix(length);
  return token;
}

/// Reads a text along a pattern.
class Reader {
 public:
  explicit Reader(std::string_view text) : m_rest(text) {}

  std::optional<DateTime> Read(std::string_view pattern) {
    while (!pattern.empty()) {
      if (!Take(NextToken(pattern))) return std::nullopt;
    }
    if (!m_rest.empty() || m_month < 1 || m_month > 12 || m_day < 1 || m_hour > 23 || m_minute > 59 || m_second > 59) {
      return std::nullopt;
    }
    // The last day depends on month and year, so 30 February fails here. The constructor below
    // would turn it into a day in March.
    if (!(year(m_year) / month(m_month) / day(m_day)).ok() || m_year < 1) return std::nullopt;
    // The remainder turns 12 into 0 first: 12 AM is 0, 12 PM is 12 and 3 PM is 15.
    if (m_half) m_hour = m_hour % 12 + (*m_half == 'P' ? 12 : 0);
    const DateTime time = DateTime(static_cast<int>(m_year), static_cast<int>(m_month), static_cast<int>(m_day),
                                   static_cast<int>(m_hour), static_cast<int>(m_minute), static_cast<int>(m_second)) +
                          TimeSpan{std::llround(m_fraction * TimeSpan::kSecond)};
    // Less its offset, the time is universal: 23:00+01:00 is 22:00. A zone of zero still counts as
    // one, which is why m_zone is optional.
    return m_zone ? (time - *m_zone).UtcToLocal() : time;
  }

 private:
  bool Take(std::string_view token) {
    switch (token[0]) {
      case 'y':
        // Two digits mean 2000 to 2099. The sum is never zero, so the second half always succeeds.
        return Number(m_year, token.size() == 4 ? 4 : 2, token.size() == 4 ? 4 : 2) &&
               (token.size() == 4 || (m_year += 2000));
      case 'M':
        // Name counts from 0, months from 1. As digits, "M" takes one or two and "MM" needs two.
        return token.size() > 2 ? Name(kMonths, token.size() == 4, m_month) && ++m_month
                                : Number(m_month, token.size(), 2);
      case 'd': {
        unsigned ignored = 0;
        return token.size() > 2 ? Name(kWeekdays, token.size() == 4, ignored) : Number(m_day, token.size(), 2);
      }
      case 'H':
      case 'h':
        return Number(m_hour, token.size(), 2);
      case 'm':
        return Number(m_minute, token.size(), 2);
      case 's':
        return Number(m_second, token.size(), 2);
      case 'f': {
        const size_t before = m_rest.size();
        unsigned digits = 0;
        if (!Number(digits, 1, 7)) return false;
        // The digits taken set the scale, so leading zeros count: "05" is 5 / 100 = 0.05.
        m_fraction = digits / std::pow(10.0, before - m_rest.size());
        return true;
      }
      case 't':
        if (m_rest.size() < 2 || std::toupper(m_rest[1]) != 'M') return false;
        m_half = static_cast<char>(std::toupper(m_rest[0]));
        m_rest.remove_prefix(2);
        return *m_half == 'A' || *m_half == 'P';
      case 'z':
        return Zone();
      default:
        if (!m_rest.starts_with(token)) return false;
        m_rest.remove_prefix(token.size());
        return true;
    }
  }

  template <class Value>
  bool Number(Value& value, size_t least, size_t most) {
    size_t count = 0;
    value = 0;
    // Takes as many digits as it may, so a number of open length needs a separator behind it: "Md"
    // reads "123" as month 12, day 3.
    while (count < most && count < m_rest.size() && std::isdigit(static_cast<unsigned char>(m_rest[count]))) {
      value = value * 10 + static_cast<Value>(m_rest[count++] - '0');
    }
    m_rest.remove_prefix(count);
    return count >= least;
  }

  template <size_t N>
  bool Name(const char* const (&names)[N], bool isWhole, unsigned& index) {
    for (index = 0; index < N; ++index) {
      const std::string_view name = isWhole ? std::string_view(names[index]) : std::string_view(names[index], 3);
      if (!m_rest.starts_with(name)) continue;
      m_rest.remove_prefix(name.size());
      return true;
    }
    return false;
  }

  bool Zone() {
    for (const char* universal : {"Z", "GMT", "UTC"}) {
      if (!m_rest.starts_with(universal)) continue;
      m_rest.remove_prefix(std::strlen(universal));
      m_zone = TimeSpan();
      return true;
    }
    if (m_rest.empty() || (m_rest[0] != '+' && m_rest[0] != '-')) return false;
    const int sign = m_rest[0] == '-' ? -1 : 1;
    m_rest.remove_prefix(1);
    int hours = 0, minutes = 0;
    if (!Number(hours, 2, 2)) return false;
    if (m_rest.starts_with(':')) m_rest.remove_prefix(1);
    if (!Number(minutes, 2, 2)) return false;
    // The sign covers hours and minutes together: "-01:30" is -90 minutes, not -30.
    m_zone = TimeSpan::Minutes(sign * (hours * 60 + minutes));
    return true;
  }

  std::string_view m_rest;
  // What a pattern leaves out keeps these values: "HH:mm" alone gives a time on 1 January of year
  // 1.
  int m_year = 1;
  unsigned m_month = 1, m_day = 1, m_hour = 0, m_minute = 0, m_second = 0;
  double m_fraction = 0;
  std::optional<char> m_half;
  std::optional<TimeSpan> m_zone;
};

}  // namespace

TimeSpan TimeSpan::Seconds(double seconds) {
  constexpr double kLongest = 4e18;
  const double ticks = seconds * kSecond;
  // A double beyond int64_t can't be converted, so the ticks stop at 4e18, above the 3.16e18 of
  // the whole calendar. NaN fails the comparison and becomes the lower limit.
  return {static_cast<int64_t>(ticks > -kLongest ? std::min(ticks, kLongest) : -kLongest)};
}

DateTime::DateTime(int64_t ticks) : m_ticks(std::clamp<int64_t>(ticks, 0, kLastTick)) {}

DateTime::DateTime(int year_, int month_, int day_, int hour, int minute, int second) {
  // Counts from the first of the month, so that 31 June is 1 June plus 30 days, 1 July. The month
  // itself must be 1 to 12.
  const sys_days first = year(year_) / month(static_cast<unsigned>(month_)) / 1;
  const int64_t wholeDays = (first - kFirstDay).count() + day_ - 1;
  *this = DateTime(wholeDays * TimeSpan::kDay + (hour * 3600 + minute * 60 + second) * TimeSpan::kSecond);
}

DateTime DateTime::FromUnixSeconds(double seconds) { return DateTime(kUnixStart) + TimeSpan::Seconds(seconds); }
DateTime DateTime::UtcNow() {
  using Ticks = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::kSecond>>;
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return DateTime(kUnixStart + std::chrono::duration_cast<Ticks>(now).count());
}
double DateTime::UnixSeconds() const { return static_cast<double>(m_ticks - kUnixStart) / TimeSpan::kSecond; }
int64_t DateTime::UnixMilliseconds() const { return (m_ticks - kUnixStart) / (TimeSpan::kSecond / 1000); }

int DateTime::Year() const { return static_cast<int>(DayOf(m_ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DayOf(m_ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DayOf(m_ticks).day())); }
// 1 January of year 1 was a Monday, so day 0 has to give 1.
int DateTime::DayOfWeek() const { return static_cast<int>((m_ticks / TimeSpan::kDay + 1) % 7); }
int DateTime::DayOfYear() const { return (Date() - DateTime(Year(), 1, 1)).Days() + 1; }

DateTime DateTime::operator+(TimeSpan span) const {
  int64_t sum = 0;
  // A sum that overflows has no usable value, so the span's sign picks the end. One that merely
  // leaves the calendar is cut by the constructor.
  if (__builtin_add_overflow(m_ticks, span.ticks, &sum)) sum = span.ticks < 0 ? 0 : kLastTick;
  return DateTime(sum);
}

DateTime DateTime::AddMonths(int months) const {
  const auto date = DayOf(m_ticks);
  // Moves year and month without the day, carrying over the year: November plus 3 is February. The
  // day is then cut to the new month's last: 31 August plus 1 is 30 September.
  const auto moved = date.year() / date.month() + std::chrono::months(months);
  const auto last = (moved / std::chrono::last).day();
  return DateTime(static_cast<int>(moved.year()), static_cast<int>(static_cast<unsigned>(moved.month())),
                  static_cast<int>(static_cast<unsigned>(std::min(date.day(), last)))) +
         TimeOfDay();
}

DateTime DateTime::UtcToLocal() const { return *this + ZoneAt(*this); }
DateTime DateTime::LocalToUtc() const {
  // The zone's offset at that moment is asked for in universal time, which is what is sought: the second try is right.
  return *this - ZoneAt(*this - ZoneAt(*this));
}

std::string DateTime::Text(std::string_view pattern) const {
  std::string text;
  const auto number = [&text](int value, size_t digits) { text += fmt::format("{:0{}}", value, digits); };
  while (!pattern.empty()) {
    const std::string_view token = NextToken(pattern);
    const size_t size = token.size();
    switch (token[0]) {
      case 'y':
        number(size == 4 ? Year() : Year() % 100, size);
        break;
      case 'M':
        if (size > 2)
          text += std::string_view(kMonths[Month() - 1]).substr(0, size == 4 ? 99 : 3);
        else
          number(Month(), size);
        break;
      case 'd':
        if (size > 2)
          text += std::string_view(kWeekdays[DayOfWeek()]).substr(0, size == 4 ? 99 : 3);
        else
          number(Day(), size);
        break;
      case 'H':
        number(Hour(), size);
        break;
      case 'h':
        // Hour 0 gives 11 % 12 + 1 = 12, and hour 13 gives 24 % 12 + 1 = 1.
        number((Hour() + 11) % 12 + 1, size);
        break;
      case 'm':
        number(Minute(), size);
        break;
      case 's':
        number(Second(), size);
        break;
      case 'f':
        number(Millisecond(), 3);
        break;
      case 't':
        text += Hour() < 12 ? "AM" : "PM";
        break;
      case 'z': {
        const int minutes = static_cast<int>(ZoneAt(LocalToUtc()).TotalMinutes());
        // The sign is written apart, since -90 / 60 and -90 % 60 are both negative: this gives
        // "-01:30".
        text += fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
        break;
      }
      default:
        text += token;
    }
  }
  return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
  return Reader(text).Read(pattern);
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  text = Trimmed(text);
  // Month before day: "1/2/2023" is 2 January. A text that fits nothing is tried against 132
  // patterns.
  for (const char* date : {"M/d/yyyy", "yyyy-M-d", "yyyy/M/d", "ddd, d MMM yyyy", "d MMM yyyy", "MMMM d, yyyy"}) {
    if (auto day = Parse(text, date)) return day;
    for (const char* time : {" H:m:s", " H:m", " h:m:s tt", " h:m tt", "TH:m:s", " H:m:s.f", "TH:m:s.f"}) {
      for (const char* zone : {"", "z", " z"}) {
        if (auto moment = Parse(text, fmt::format("{}{}{}", date, time, zone))) return moment;
      }
    }
  }
  return std::nullopt;
}

std::string DateTime::IsoText() const {
  std::string text = Text("yyyy-MM-ddTHH:mm:ss");
  // Whole seconds get no point. Otherwise some digit isn't 0, so the trimming stops behind it:
  // 5,000,000 ticks become ".5000000", then ".5".
  if (const int64_t fraction = m_ticks % TimeSpan::kSecond) {
    text += fmt::format(".{:07}", fraction);
    text.erase(text.find_last_not_of('0') + 1);
  }
  return text;
}

bool MemberTypeOf<DateTime>::SetText(void* value, std::string_view text) const {
  // Without its Z the text has no zone, so Read leaves the time unconverted.
  if (text.ends_with('Z')) text.remove_suffix(1);
  const std::optional<DateTime> read = DateTime::Parse(text);
  if (read) *static_cast<DateTime*>(value) = *read;
  return read.has_value();
}
