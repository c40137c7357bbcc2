#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "game/robots/owned_upgrade.h"
#include "game/state/game_enums.h"

class CatalogueRecord;
class PlayerRobotInfo;
struct CUpgrade;

/// What the player can do with a part or a stock robot: buy the next stage, wait for one that is on its way, move it to
/// the next league after the seventh; at the end nothing.
NAMED_ENUM(eUpgradeStates, Upgrade, UpgradeInProgress, Transform, max)

/// The ways to pay for that. The last four lead into the next league; shards go with coins for a part, and pay alone
/// for a stock robot.
NAMED_ENUM(eUpgradeWay, COINS, CASH, COINS_AND_MODULES, MODULES, SKIP, FULL, TRANSFORM_COINS, TRANSFORM_CASH,
           TRANSFORM_SHARDS, TRANSFORM_TOKENS)

struct UpgradePrice {
  int coins = 0;
  int cash = 0;
  int modules = 0;
  int shards = 0;
  int tokens = 0;  ///< for this very part

  bool IsNothing() const { return coins + cash + modules + shards + tokens == 0; }
};

/// One thing that the player makes stronger: a part of a built robot, or a whole stock robot. It knows all rules and
/// prices, and changes the owned part or robot and the player's money together. The upgrade screen shows it. Find it
/// anew after each change; it does not outlive the save. Main thread only.
class UpgradeItem {
 public:
  /// The part in that place of a built robot; a stock robot as a whole. Nothing when it isn't the player's.
  static std::optional<UpgradeItem> Find(const PlayerRobotInfo& robot, eBodyPartType part);

  // ---- What it is ----
  bool IsPart() const { return m_isPart; }
  eBodyPartType Part() const { return m_part; }
  /// Of a part: the robot it comes from.
  const std::string& RobotName() const { return m_robotName; }
  const OwnedUpgrade& Owned() const { return *m_owned; }
  int Stage() const { return m_owned->m_iUpgradeStage; }
  eLeague League() const { return m_owned->m_eCurrLeague; }
  /// Of the part itself.
  eElement Element() const { return m_element; }
  /// As analytics know it: "GOLD_45" with its rank, "FIRE" for an elemental part.
  std::string GradeForQVA() const;
  /// Whose modules pay for it: a part without an element takes those of its robot's first part that has one.
  eElement ModuleElement() const { return m_moduleElement; }
  const CatalogueRecord& Record() const { return *m_record; }
  /// In the next league; null in the last one.
  const CatalogueRecord* NextRecord() const;

  // ---- What can be done ----
  eUpgradeStates State() const;
  /// The one to buy, or the one that is on its way. Null after the seventh.
  const CUpgrade* NextStage() const;
  /// What another stage adds to its strength.
  APS GainOf(int stage) const;
  /// The next step makes an elemental part of it.
  bool NeedsElement() const;
  /// Its last league opens with the career. Cash pays for it before.
  bool IsNextLeagueLocked() const;
  /// Percent off when all missing stages are bought at once.
  static int FullDiscount(eLeague league);
  /// Nothing: it isn't sold that way, or not now.
  std::optional<UpgradePrice> PriceOf(eUpgradeWay way) const;
  /// What the player still lacks for that.
  UpgradePrice MissingFor(const UpgradePrice& price) const;

  // ---- What changes it; saved at once ----
  /// A part that becomes elemental needs an element. False: nothing was bought.
  bool Buy(eUpgradeWay way, eElement element = eElement::NONE);
  /// The same without a price, for offers that have their own.
  void Give(eUpgradeWay way, eElement element = eElement::NONE);
  /// The stage on its way comes so much sooner, at the next look at the timers.
  void CutDelivery(int64_t seconds);
  /// The stage on its way arrives.
  void FinishDelivery() { Raise(0); }

 private:
  UpgradeItem() = default;
  std::optional<UpgradePrice> FullPrice() const;
  std::optional<UpgradePrice> StagePrice(eUpgradeWay way) const;
  std::optional<UpgradePrice> TransformPrice(eUpgradeWay way) const;
  void Raise(int64_t seconds);
  void Take(const UpgradePrice& price) const;

  bool m_isPart = false;
  std::string m_robotName;
  eBodyPartType m_part = eBodyPartType::HEAD;
  int m_copy = 0;
  eElement m_element = eElement::NONE, m_moduleElement = eElement::NONE;
  std::shared_ptr<const OwnedUpgrade> m_owned;
  const CatalogueRecord* m_record = nullptr;
};
