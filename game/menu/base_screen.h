#pragma once
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "game/utils/text_format.h"

class Label;
class MusicController;
class SoundManager;

/// The numbers are those of the save. 0 there: none was chosen yet.
NAMED_ENUM(eLangauges, English = 1, Spanish, Italian, French, German, Portuguese, Chinese, Japanese, Koriean, Russian)

/// Base of the sprite kit's screens, and the game's texts in the player's language. A screen knows its nine places, and
/// each label at or below it whose object is named after a text shows that text, also when the language changes. What
/// screens do when they start stands in `Start`: they call the one of BaseScreen first.
///
/// All of the game reads its texts here, those parts below the menu through `UpperGame`. content/texts/ has them.
class BaseScreen : public Component {
 public:
  // ---- The screen ----
  /// Left, centre, right by top, middle, bottom: its direct children "LT" to "RB", as far as it has them.
  Ref<Object> m_LT, m_CT, m_RT, m_LM, m_CM, m_RM, m_LB, m_CB, m_RB;
  /// From LM to RM, in world units; 0 without them.
  float relativeWidth = 0;
  /// For screens with a list: they clear it when the list reports its first choice, which is no tap of the player, and
  /// play the tap's sound from then on.
  bool FirstCalltoChangeDelegate = true;
  Ref<MusicController> MusicControllerHandle;
  /// One for all screens.
  static inline Ref<SoundManager> SoundMangerHandle;

  void Start() override;

  // ---- Texts ----
  /// The text as it is stored, or "NULL" when there is none of that key.
  static std::string GetValueText(const std::string& key);
  /// With values in the places {0} to {4} and a line break for each "^". A text whose places are broken stays as it is.
  template <class First, class... Values>
  static std::string GetValueText(const std::string& key, const First& first, const Values&... values) {
    return FillText(key, {TextArgument(first), TextArgument(values)...});
  }
  /// In the sprite kit's measure; 0 when the text has no size of its own.
  static float GetFontSizeofText(const std::string& key);
  static void SetTextFontSize(Label& label, const std::string& key, float defaultSize);

  // ---- Labels: their font, and the text and size that their names stand for ----
  void ChangSpriteTextObject() { ChangSpriteTextObject(object); }
  /// For what is made later than its screen. Hidden labels too.
  static void ChangSpriteTextObject(Object* root);

  // ---- Language ----
  static inline eLangauges m_eSelectedLanguage = eLangauges::English;
  /// English, French, Italian, German or Spanish.
  static bool bIsEFIGSLang() { return m_eSelectedLanguage <= eLangauges::German; }
  /// The saved one, or the device's.
  static void SelectDefaultLangauge();
  /// Saves it and exchanges the texts of all screens. The caller has set `m_eSelectedLanguage` and loaded the fonts.
  static void ChangeLangauge(eLangauges language);
  /// Reads what live events and news add to the texts, after a download.
  static void ReloadDynamicLangDataFile();

  // ---- Fonts ----
  /// Those of the menus, and with `isInGame` those of fights. Loaded ones stay unless `refreshAll` is set.
  static void LoadResourcesforFont(bool isInGame, bool refreshAll);

 private:
  static std::string FillText(const std::string& key, std::vector<TextArgument> values);
  static bool AreTextsLoaded();
  static void ChangeFontAssetandMaterial(Label& label);
  void FindPlaces();
  void FitTallScreen();
};
