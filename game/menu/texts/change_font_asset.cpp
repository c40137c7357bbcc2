#include "game/menu/texts/change_font_asset.h"

#include "engine/ui/font.h"

static const RegisterComponent<ChangeFontAsset> s_class;
static Ref<ChangeFontAsset> s_first;

void ChangeFontAsset::Describe(Members& m) { m("fontlist", m_fontList); }

void ChangeFontAsset::Start() {
  if (s_first) return object->Destroy();
  s_first = this;
  object->MakePersistent();
  OnChangeFontAssetEvent.Assign(this, &ChangeFontAsset::OnChangeFontAsset);
  OnChangeFontAsset(BaseScreen::m_eSelectedLanguage);
}

void ChangeFontAsset::OnChangeFontAsset(eLangauges language) {
  using enum eLangauges;
  if (language == Portuguese) return;
  const size_t place = language < Portuguese ? 0 : static_cast<size_t>(language) - static_cast<size_t>(Portuguese);
  if (place < m_fontList.size()) Font::SetCurrent(m_fontList[place]);
}
