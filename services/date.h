#pragma once
#include <cstdint>

class Database;

/// Seconds since 1970, by the clock that all services share. services/date.cpp tells how to move it.
int64_t SecondsNow(Database& database);
