#include "game/loading/legal_info_popup.h"

#include "device/web_pages.h"
#include "engine/content/text_file.h"
#include "engine/core/log.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "engine/ui/widget_tweens.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/assets/asset_bundles.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<LegalInfoPopup> s_class;

constexpr const char* kDocuments = "HalvaneGamesData/game_variable_api_files/cdn_files/legal_text/LegalPolicySO";

struct LegalPolicySO {
  std::string m_objEulaDesc, m_objPrivacyPolicyDesc, m_objTermsDesc;
  void Describe(Members& m) {
    m("m_objEulaDesc", m_objEulaDesc)("m_objPrivacyPolicyDesc", m_objPrivacyPolicyDesc);
    m("m_objTermsDesc", m_objTermsDesc);
  }
};

std::string ReadDocument(LegalInfoPopup::Section section) {
  const auto file = AssetBundles::LoadResource<TextFile>(kDocuments);
  const auto texts = file ? QVJsonHelper::Deserialize<LegalPolicySO>(file->Text()) : std::nullopt;
  if (!texts) {
    LogError("the legal texts {} can't be read", kDocuments);
    return {};
  }
  switch (section) {
    case LegalInfoPopup::Section::Eula:
      return texts->m_objEulaDesc;
    case LegalInfoPopup::Section::PrivacyPolicy:
      return texts->m_objPrivacyPolicyDesc;
    default:
      return texts->m_objTermsDesc;
  }
}

std::string WithLineBreaks(std::string text) {
  for (size_t at = 0; (at = text.find("!n", at)) != text.npos;) text.replace(at, 2, "\n");
  return text;
}

void SendEvent(const std::string& what) { TolmarMobileAnalyticsManager::getInstance().SendEvent("Policy_Popup", what); }

}  // namespace

void LegalInfoPopup::Created() {
  constexpr std::pair<const char*, Section> kButtons[] = {
      {"eula_button", Section::Eula},
      {"privacy_policy_button", Section::PrivacyPolicy},
      {"terms_button", Section::TermsAndConditions},
  };
  // First, since nobody gets on without it.
  accept_button->Need<Button>().clicked.Add(this, &LegalInfoPopup::AcceptButtonPress);
  for (const auto& [name, section] : kButtons) {
    m_transMain_section->Need<Button>(name).clicked.Add([this, section = section](Control&) {
      SendEvent(NameOf(section));
      ShowSubSection(section);
    });
  }
  m_transSub_section->Need<Button>("back_button").clicked.Add([this](Control&) { ShowMainSection(); });
}

void LegalInfoPopup::ShowLegalPopup(std::function<void()> onAccepted) {
  m_onAccepted = std::move(onAccepted);
  object->SetActive(true);
  ShowMainSection();
}

void LegalInfoPopup::ShowMainSection() {
  m_transMain_section->SetActive(true);
  m_transSub_section->SetActive(false);
  back_key_text->Need<Widget>().alpha = 0;
}

void LegalInfoPopup::ShowSubSection(Section section) {
  m_transMain_section->SetActive(false);
  m_transSub_section->SetActive(true);
  text_scroll->Clear();
  int index = 0;
  for (const std::string& piece : Globals::Split(WithLineBreaks(ReadDocument(section)), "/url/")) {
    const bool isLink = piece.starts_with("https://");
    Object* item = Object::Copy(isLink ? *urlbtn : *scroll_text1);
    item->SetName(isLink ? piece : std::to_string(index));
    Ref(item->GetBelow<Label>(true))->SetText(piece);
    if (isLink) item->Need<Button>().clicked.Add([](Control& link) { OpenWebPage(link.object->Name()); });
    item->SetActive(true);
    text_scroll->Add(item);
    ++index;
  }
  text_scroll->SetOffset(0);
}

void LegalInfoPopup::HandleBackKey() {
  if (m_transSub_section->IsActive()) return ShowMainSection();
  back_key_text->Need<Widget>().alpha = 1;
  Tweens::Fade(back_key_text, 0, {.seconds = 1, .delay = 1.5f});
}

void LegalInfoPopup::AcceptButtonPress(Control&) {
  SendEvent("Accept");
  accept_button->SetActive(false);
  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::RIGHT_BOTTOM);
  In<&LegalInfoPopup::DelayedDestroy>(0.2);
}

void LegalInfoPopup::DelayedDestroy() {
  Globals::LegalInfoShown = 1;
  object->SetActive(false);
  m_onAccepted();
}
