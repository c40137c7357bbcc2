#pragma once

/// What a robot has achieved in its fights, as its record keeps it and the save stores it.
struct RobotStats {
  int m_Global_WinFightCnt = 0;
  int m_Global_LoseFightCnt = 0;
  int m_Global_TotalFightCnt = 0;
  int m_Local_WinFightCnt = 0;
  int m_Local_LoseFightCnt = 0;
  int m_Local_TotalFightCnt = 0;
  int m_Career_WinFightCnt = 0;
  int m_Career_LoseFightCnt = 0;
  int m_Career_TotalFightCnt = 0;
  int m_RipOff_SucessCnt = 0;
  int m_RipOff_FailCnt = 0;
  int m_RipOff_TotalCnt = 0;
  int m_totalEarning = 0;

  // The losses are what is left.
  void setGlobalFightsData(int total, int wins) {
    m_Global_TotalFightCnt = total;
    m_Global_WinFightCnt = wins;
    m_Global_LoseFightCnt = total - wins;
  }
  void setLocalFightsData(int total, int wins) {
    m_Local_TotalFightCnt = total;
    m_Local_WinFightCnt = wins;
    m_Local_LoseFightCnt = total - wins;
  }
  void setCareerFightsData(int total, int wins) {
    m_Career_TotalFightCnt = total;
    m_Career_WinFightCnt = wins;
    m_Career_LoseFightCnt = total - wins;
  }
  void setRipOffFightsData(int total, int successes) {
    m_RipOff_TotalCnt = total;
    m_RipOff_SucessCnt = successes;
    m_RipOff_FailCnt = total - successes;
  }

  void IncrementGlobalTotalNoOfFights() { ++m_Global_TotalFightCnt; }
  void IncrementLocalTotalNoOfFights() { ++m_Local_TotalFightCnt; }
  void IncrementCareerTotalNoOfFights() { ++m_Career_TotalFightCnt; }
  void IncrementRipOfFights() { ++m_RipOff_TotalCnt; }

  // These count for the total as well.
  void IncrementGlobalWinFights() { ++m_Global_WinFightCnt, ++m_Global_TotalFightCnt; }
  void IncrementGlobalLoseFights() { ++m_Global_LoseFightCnt, ++m_Global_TotalFightCnt; }
  void IncrementLocalWinFights() { ++m_Local_WinFightCnt, ++m_Local_TotalFightCnt; }
  void IncrementLocalLoseFights() { ++m_Local_LoseFightCnt, ++m_Local_TotalFightCnt; }
  void IncrementCareerWinFights() { ++m_Career_WinFightCnt, ++m_Career_TotalFightCnt; }
  void IncrementCareerLoseFights() { ++m_Career_LoseFightCnt, ++m_Career_TotalFightCnt; }
  void IncrementSucessRipOffFights() { ++m_RipOff_SucessCnt, ++m_RipOff_TotalCnt; }
  void IncrementFailRipOffFights() { ++m_RipOff_FailCnt, ++m_RipOff_TotalCnt; }
  void AddTotalEarning(int earning) { m_totalEarning += earning; }
};
