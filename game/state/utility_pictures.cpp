#include "game/state/utility_pictures.h"

#include "engine/content/content_check.h"
#include "engine/content/content_files.h"
#include "engine/core/text.h"
#include "engine/render/picture.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/assets/asset_bundles.h"
#include "game/utils/debug.h"

namespace {

/// Beside the data folder, not in it.
std::filesystem::path SnapshotFile(int slot, eSnapshotType type) {
  const char* kind = type == eSnapshotType::ICON ? "ROBOT_ICON_SNAP_" : "CUSTOM_ROBOT_SNAP_";
  return DataFolder().parent_path() / "Documents/CustomRobot/SnapShots" / fmt::format("{}{}.png", kind, slot);
}

template <NamedEnum E>
std::string InLowerCase(E value) {
  return ToLower(NameOf(value));
}

constexpr const char* kPortraits = "byor/legend_ingame_icons/";
constexpr const char* kOffers = "byor/robot_offer_thumbnails/";
constexpr const char* kAnyPortrait = "byor/legend_ingame_icons/custom_thumbnail";

/// The garage's lists ask for the same faces by another name, the teams for the same robots on offer, and cards for the
/// same figures: "vantor_card_0".
std::optional<std::string> PictureByOtherName(const std::string& path) {
  constexpr std::string_view kIcons = "byor/legend_icons/", kCards = "robotscards_ab/robot_bios_cards_medium/";
  if (path.starts_with(kIcons)) return ContentFiles::Read(kPortraits + path.substr(kIcons.size()));
  for (const std::string_view offers : {"byor/custom_thumbnails/", "robotscards_ab/custom/"}) {
    if (path.starts_with(offers)) return ContentFiles::Read(kOffers + path.substr(offers.size()));
  }
  const size_t end = path.rfind("_card_");
  if (!path.starts_with(kCards) || end == path.npos) return {};
  return ContentFiles::Read("byor/legend_thumbnails/" + path.substr(kCards.size(), end - kCards.size()) + ".png");
}
const bool s_maker = [] {
  ContentFiles::AddMaker(&PictureByOtherName);
  return true;
}();

/// Stands for any built robot.
const char* UnknownRobot(eSnapshotType type) {
  return type == eSnapshotType::ICON ? "byor/robotcards/incomplete_custom_icon" : "byor/robotcards/ch_opponent_card";
}
std::string PotionPicture(ePotion potion) { return "byor/mod_potion_thumbnails/potion/" + InLowerCase(potion); }
std::string ModPicture(eMods mod, ePotency potency) {
  const std::string name = mod == eMods::NONE ? "none" : InLowerCase(mod) + "_" + InLowerCase(potency);
  return "byor/mod_potion_thumbnails/mods/" + name;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Picture>(kAnyPortrait);
  for (const auto& [name, type] : NamesOf(eSnapshotType{}).All()) {
    check.WantsAsset<Picture>(UnknownRobot(static_cast<eSnapshotType>(type)));
  }
  for (auto potion = ePotion::NONE; potion != ePotion::MAX; potion = static_cast<ePotion>(int(potion) + 1)) {
    check.WantsAsset<Picture>(PotionPicture(potion));
  }
  for (auto mod = eMods::NONE; mod != eMods::MAX; mod = static_cast<eMods>(int(mod) + 1)) {
    for (const auto& [name, potency] : NamesOf(ePotency{}).All()) {
      check.WantsAsset<Picture>(ModPicture(mod, static_cast<ePotency>(potency)));
    }
  }
});

}  // namespace

bool Utility::IsRobotSnapshotExists(int slot_no, eSnapshotType eType) {
  const std::filesystem::path file = SnapshotFile(slot_no, eType);
  std::error_code error;
  std::filesystem::create_directories(file.parent_path(), error);
  return std::filesystem::exists(file, error);
}

bool Utility::IsRobotSnapShotExist(int slot_no) {
  const std::filesystem::path file = SnapshotFile(slot_no, eSnapshotType::PORTRAIT);
  std::error_code error;
  const bool isThere = std::filesystem::exists(file, error);
  if (!isThere) QVPluginsLogs::Log("File not found....! : path :" + file.string());
  return isThere;
}

std::shared_ptr<Picture> Utility::GetRobotSnapshot(int slot_no, eSnapshotType eType) {
  if (IsRobotSnapshotExists(slot_no, eType)) {
    const std::optional<std::string> bytes = ReadFile(SnapshotFile(slot_no, eType));
    if (auto photo = bytes ? Picture::Decode(*bytes) : nullptr) return photo;
  }
  return LoadAsset<Picture>(UnknownRobot(eType));
}

void Utility::SaveRobotSnapshot(int slot_no, eSnapshotType eType, const Picture& photo) {
  WriteFile(SnapshotFile(slot_no, eType), photo.ToPng());  // logs what goes wrong
}

std::string Utility::PortraitPath(const std::string& robotName) { return kPortraits + robotName + "_thumbnail"; }
std::shared_ptr<Picture> Utility::GetRobotPortrait(const std::string& robotName) {
  auto picture = AssetBundles::LoadResource<Picture>(PortraitPath(robotName));
  return picture ? picture : LoadAsset<Picture>(kAnyPortrait);
}

std::string Utility::PartPicturePath(const std::string& robotName, eBodyPartType part, eLeague league) {
  const int look = static_cast<int>(std::min(league, eLeague::PLATINUM));
  return ToLower(fmt::format("byor/thumbnails/{}_{}_{}", look, robotName, NameOf(part)));
}

std::shared_ptr<Picture> Utility::GetPotionIcon(ePotion ePType) { return LoadAsset<Picture>(PotionPicture(ePType)); }

std::shared_ptr<Picture> Utility::GetModIcon(eMods eMType, ePotency ePotency) {
  return LoadAsset<Picture>(ModPicture(eMType, ePotency));
}
