/*
 * Fills an array with one entry per boost, at the first call of `Instance`, and answers from it
 * afterwards. Prices are settled during that one reading, so the array doesn't follow later
 * changes of the price list.
 */
#include "game/fight/boosts/tappable_buffs_data.h"

#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "game/assets/asset_bundles.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"

namespace {

constexpr const char* kTable = "data/tinkershop/tappable_buff";

// The comma expression lets the start of a static constant set the hook. That reads nothing yet:
// the lambda calls `Instance` only when somebody asks for a duration.
const bool s_answers = (
    UpperGame::GetBuffDuration = [](eTappableBuff boost) { return TappableBuffsData::Instance().DurationOf(boost); },
    true);

const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<TextFile>(kTable); });

/// The price list has the last word.
GameCurrency PriceOf(eTappableBuff boost, const TableLine& line) {
  // With an item, both amounts come from it and columns 2 and 3 of the line are ignored. An amount
  // of -1 would become 0.
  const auto item = PricingPlugin::Instance()->GetItem("BUFF_" + NameOf(boost));
  if (!item) return {line.Int(2), line.Int(3), 0};
  return {std::max(0, item->GetPrice_Int(CurrencyPricingTool::Coins)),
          std::max(0, item->GetPrice_Int(CurrencyPricingTool::Cash)), 0};
}

}  // namespace

const TappableBuffsData& TappableBuffsData::Instance() {
  static const TappableBuffsData instance;
  return instance;
}

TappableBuffsData::TappableBuffsData() {
  const auto table = AssetBundles::LoadResource<TextFile>(kTable);
  ReadTable(kTable, table ? table->Text() : "", [this](const TableLine& line) {
    const auto boost = line.Enum<eTappableBuff>(0);
    // A second line for the same boost replaces the first.
    m_arrTappableBuffData.at(static_cast<size_t>(boost)) = {line.Float(1), PriceOf(boost, line)};
  });
}

const TappableBuffConstants* TappableBuffsData::GetTappableBuffData(eTappableBuff boost) const {
  const auto place = static_cast<size_t>(boost);
  // A negative number becomes huge in the cast, so the one comparison stops it too.
  return place < m_arrTappableBuffData.size() && m_arrTappableBuffData[place] ? &*m_arrTappableBuffData[place]
                                                                              : nullptr;
}

float TappableBuffsData::DurationOf(eTappableBuff boost) const {
  const TappableBuffConstants* constants = GetTappableBuffData(boost);
  return constants ? constants->m_fBuffActiveDuration : 0;
}
