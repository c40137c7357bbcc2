#pragma once
#include "engine/storage/data_folder.h"
#include "engine/storage/database.h"
#include "services/server.h"

/// A server at noon of the day on which tests begin. By the real clock a test could meet midnight, when the next reward
/// is due, or one of the weeks in which a weekly event and a yearly one fall together.
struct ServerAtNoon : Server {
  ServerAtNoon() : Server(DataFolder()) {
    Database(DataFolder() / "services.db").Run("UPDATE clock SET offset = unixepoch('2026-12-23 12:00') - unixepoch()");
  }
};
