#include "game/arena/fight_dues.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/menu/upper_menu.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/table_lines.h"

FightDues::FightDues(std::string saveKey, std::function<void()> payRest)
    : m_saveKey(std::move(saveKey)), m_payRest(std::move(payRest)) {
  UpperMenu::OnStarted.Add([this] { PayInterrupted(); });
}

// ---- In the save: mode, tier, number, won, id, and then name and amount of each due ----

/// Unless this save is read already.
void FightDues::Load() {
  if (std::exchange(m_readSave, CustomPlayerPref::SaveNumber()) == CustomPlayerPref::SaveNumber()) return;
  m_fight = {};
  m_dues.clear();
  ReadTable(m_saveKey, CustomPlayerPref::GetString(m_saveKey), [this](const TableLine& line) {
    std::vector<Due> dues;
    for (size_t column = 5; column < line.Count(); column += 2)
      dues.emplace_back(line.Text(column), line.Int(column + 1));
    m_fight = {line.Enum<eGameModes>(0), line.Int(1), line.Int(2), line.Flag(3), line.Text(4)};
    m_dues = std::move(dues);
  });
  m_isInterrupted = !m_dues.empty();
}

void FightDues::Save() const {
  std::string record;
  if (!m_dues.empty()) {
    record = fmt::format("{},{},{},{},{}", NameOf(m_fight.mode), m_fight.tier, m_fight.number,
                         m_fight.isWon ? 'Y' : 'N', m_fight.id);
    for (const auto& [name, amount] : m_dues) record += fmt::format(",{},{}", name, amount);
  }
  CustomPlayerPref::SetString(m_saveKey, record, true);
}

// ---- Owing and paying ----

static FightDues* s_foreseen = nullptr;  // those of a fight whose last moves are still to come

void FightDues::Owe(const Fight& fight, std::initializer_list<Due> dues, bool isOver) {
  const Preferences::Hold together(Preferences::Shared());
  Load();
  if (!m_dues.empty()) m_payRest();
  m_fight = fight;
  m_dues = dues;
  std::erase_if(m_dues, [](const Due& due) { return due.second == 0; });
  m_isInterrupted = false;
  Save();
  s_foreseen = isOver ? nullptr : this;
  if (!isOver) m_dues.clear();  // the save alone has them
}

void FightDues::TakeBack() {
  FightDues* dues = std::exchange(s_foreseen, nullptr);
  if (!dues) return;
  dues->Load();  // another save may have come, with dues of its own
  dues->Save();
}

int FightDues::Amount(std::string_view name) {
  Load();
  const auto due = std::ranges::find(m_dues, name, &Due::first);
  return due == m_dues.end() ? 0 : due->second;
}

bool FightDues::Pay(std::string_view name, const std::function<void(int amount)>& pay) {
  Load();
  const auto due = std::ranges::find(m_dues, name, &Due::first);
  if (due == m_dues.end()) return false;
  const int amount = due->second;
  const Preferences::Hold together(Preferences::Shared());
  m_dues.erase(due);
  Save();
  pay(amount);
  return true;
}

void FightDues::PayInterrupted() {
  Load();
  if (!std::exchange(m_isInterrupted, false)) return;
  LogInfo("The game ended before the last fight was paid ({}). That is made up for now", m_saveKey);
  m_payRest();
}
