#pragma once
#include <filesystem>
#include <memory>
#include <string>

/// The plain preference store: whole numbers, floats and texts under any name. The encrypted save of the game and the
/// settings of the engine lie in it. All values are in memory; a thread of its own brings changes to the disk half a
/// second later, so a program that is killed loses no more than that. When the disk refuses, the store goes on in
/// memory, leaves alone what was saved, and tries again. Any thread may call it.
class Preferences {
 public:
  /// The store in the data folder, which everybody uses.
  static Preferences& Shared();

  explicit Preferences(const std::filesystem::path& file);
  ~Preferences();  ///< saves
  Preferences(const Preferences&) = delete;
  Preferences& operator=(const Preferences&) = delete;

  void SetInt(const std::string& name, int value);
  void SetFloat(const std::string& name, float value);
  void SetString(const std::string& name, const std::string& value);

  /// `otherwise` is given when the name is absent or holds a value of another type.
  int GetInt(const std::string& name, int otherwise = 0) const;
  float GetFloat(const std::string& name, float otherwise = 0) const;
  std::string GetString(const std::string& name, const std::string& otherwise = "") const;

  bool HasKey(const std::string& name) const;
  void DeleteKey(const std::string& name);
  void DeleteAll();

  /// Whether what was saved was damaged or gone, and goes on as it was at the last start. Says so once, for the message
  /// to the player.
  bool TakeRestored();

  /// Writes now, as on pause and quit, except what a `Hold` keeps back. False when the disk refused.
  bool Save();

  /// While one lives, changes wait. After the last they reach the disk all together, or not at all if the program
  /// ends before: `Preferences::Hold hold(Preferences::Shared());`
  class [[nodiscard]] Hold {
   public:
    explicit Hold(Preferences& preferences);
    ~Hold();
    Hold(const Hold&) = delete;
    Hold& operator=(const Hold&) = delete;

   private:
    Preferences& m_preferences;
  };

 private:
  class Store;
  std::unique_ptr<Store> m_store;
};
