#pragma once

/// The player's own record. So far it counts the fights that he lost in a row.
class UserData {
 public:
  static UserData& Instance() {
    static UserData instance;
    return instance;
  }

  int iConsecutiveFightLost = 0;
};
