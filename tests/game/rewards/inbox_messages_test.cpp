// Messages of the inbox, and how they are shown.
#include "engine/core/world.h"
#include "engine/ui/label.h"
#include "game/home/top_bar.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/plugins/inbox/inbox.h"
#include "game/rewards/inbox/panel_menu_social_inbox_message.h"
#include "game/rewards/inbox/panel_menu_social_inbox_object.h"
#include "game/robots/robots_info.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using namespace QVPlugins::InboxSystem;
using enum eRewardType;

class InboxMessages : public PluginTest {
 protected:
  InboxMessages() {
    CRobotsInfo::Instance().LoadNow();
    BaseScreen::SelectDefaultLangauge();
  }
  static std::shared_ptr<InboxMessage> Message(const char* data, int64_t secondsLeft = 0) {
    const auto record = std::make_shared<Reward>();
    record->SetRewardName("Name");
    record->SetDescription("First[br]Second");
    record->SetRewardData(data);
    if (secondsLeft != 0) record->expiredTimeStamp = (Inbox::GetCurrentTimeMills() / 1000 + secondsLeft) * 1000 + 999;
    return std::make_shared<InboxMessage>(record);
  }
  static std::string ItemsOf(const InboxMessage& message) {
    std::string items;
    for (const RewardItem& item : message.m_RewardItem) {
      items += fmt::format("{} {} {}|", NameOf(item.m_type), item.m_name, item.m_quantity);
    }
    return items;
  }
  /// The texts that are seen, with "|" between them.
  static std::string TextsOf(const Object& panel) {
    std::vector<std::string> texts;
    for (const Label* label : panel.GetAllBelow<Label>()) {
      if (!label->PlainText().empty()) texts.push_back(label->PlainText());
    }
    return fmt::format("{}", fmt::join(texts, "|"));
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
};

TEST_F(InboxMessages, AreReadFromTheirData) {
  const std::pair<const char*, const char*> kRewards[] = {
      {"YES,,,,Moves;kordath;SPECIAL_MOVE_1;;;2~Steel;steel;;;;", "Moves kordath-SPECIAL_MOVE_1 2|Steel steel 1|"},
      {"YES,,,,Mod;PERFECT_BLOCK;POTENCY_3;;;1~Mod;3;1;;;1", "Mod 5_2 1|Mod 3_1 1|"},
      {"YES,,,,Prize;x;;;;1~currency;coin;;;;x~Steel;5~currency;coin;;;;7", "Currency coin 7|"},
      {"YES,,,,", ""},
      {"YES,YES,", ""},
      {R"({"REWARD":{"qty":3,"cardtype":"boost","item":"fullhealth"}})", "Boost fullhealth 3|"},
      {R"({"REWARD":{"cardtype":"Legend","item":"vantor-GOLD"}})", "Legend vantor-GOLD 0|"},
      {R"({"GIFT":{}})", ""},
  };
  for (const auto& [data, items] : kRewards) EXPECT_EQ(ItemsOf(*Message(data)), items) << data;

  const auto all = Message("YES,YES,http://a,Link,Currency;coin;;;;10,2, Go ,pack1,YES", 100);
  EXPECT_TRUE(all->m_bIsTimerActive);
  EXPECT_NEAR(static_cast<double>(all->ElapseTime()), 100, 1);
  EXPECT_EQ(all->navigate, UIFeedNavigation::PVP_MODE);
  EXPECT_EQ(all->m_URL + all->m_URLText + all->m_buttonName + all->m_productId, "http://aLinkGopack1");
  EXPECT_TRUE(all->m_showPopup);
  EXPECT_FALSE(Message("YES,YES,,,Currency;coin;;;;10,77")->m_bIsTimerActive) << "it never expires";
  EXPECT_EQ(Message("YES,YES,,,Currency;coin;;;;10,77")->navigate, UIFeedNavigation::NONE);
  EXPECT_FALSE(Message("YES,YES,")->m_bIsRewardMessage);
}

TEST_F(InboxMessages, OfTheGameItselfReadBackTheSame) {
  const std::vector<RewardItem> items = {
      {Currency, "cash", 50}, {Parts, "kordath-HEAD-GOLD", 1}, {Mod, "3_1", 2}, {Parts, "daraz-HEAD-ELEMENTAL-ICE", 1}};
  Globals::PushRewardToInBox("Rank", "For the third place", items);
  Globals::PushRewardToInBox(Moves, R"(say "hi"\)", 4, "Odd", "A code that needs care");
  InboxMessage::PushMessage("Go on");
  EXPECT_TRUE(TopBar::IsInboxDirty());
  const auto rewards = Inbox::GetAllRewardList();
  ASSERT_TRUE(rewards);
  ASSERT_EQ(rewards->size(), 3u);
  const InboxMessage rank((*rewards)[0]);
  EXPECT_EQ(ItemsOf(rank), "Currency cash 50|Parts kordath-HEAD-GOLD 1|Mod 3_1 2|Parts daraz-HEAD-ELEMENTAL-ICE 1|");
  EXPECT_TRUE(rank.RewardValid());
  (*rewards)[0]->SetIsRewardVisited(true);
  EXPECT_FALSE(rank.RewardValid());
  EXPECT_EQ(ItemsOf(InboxMessage((*rewards)[1])), R"(Moves say "hi"\ 4|)");
  EXPECT_EQ(InboxMessage((*rewards)[2]).navigate, UIFeedNavigation::STORE_GOLD);
}

TEST_F(InboxMessages, HaveARowAndAPanel) {
  static std::string events;
  InboxEvents::OnInboxReadEvent.Add([](const auto&) { events += "read "; });
  InboxEvents::OnInboxCollectEvent.Add([](const auto& message) {
    events += "collect ";
    message->m_RefRewardMsg->SetIsRewardVisited(true);
  });
  InboxEvents::OnInboxExpireEvent.Add([](const auto&) { events += "over "; });
  const std::string folder = "menuprefabs/profile_screen/inboxachivement/";
  Object* made = CreateFromResource(folder + "PanelMenuSocialInboxObject");
  auto& row = made->Need<PanelMenuSocialInboxObject>();
  auto& panel = CreateFromResource(folder + "PanelMenuSocialInboxMessage")->Need<PanelMenuSocialInboxMessage>();

  const auto gift = Message("YES,YES,,,Currency;coin;;;;10~Steel;;;;;4", 7230);
  row.EnableMessage(0, gift);
  EXPECT_EQ(TextsOf(*row.object), "Name|First|Expires in : 2h:0m|Claim");
  made->Need<Button>("ClaimBtn").Tap();
  panel.EnableMessage(gift);
  EXPECT_EQ(TextsOf(*panel.object), "Name|Expires in : 2h:0m|First\nSecond|x\u00a010|x\u00a04|Claim|Claim");
  panel.object->Need<Button>("buttonClaim").Tap();
  panel.UpdateBtns();
  row.EnableMessage(0, gift);
  EXPECT_EQ(TextsOf(*panel.object), "Name|Expires in : 2h:0m|First\nSecond|x\u00a010|x\u00a04|Claimed|Delete");
  EXPECT_EQ(TextsOf(*row.object), "Name|First|Expires in : 2h:0m|Claimed");
  EXPECT_EQ(events, "read collect ");

  const auto plain = Message("NO,NO,http://a,Link,,3,Store");
  panel.EnableMessage(plain);
  Frames(1);
  EXPECT_EQ(TextsOf(*panel.object), "Name|First\nSecond|Link|Store|Delete|Store");
  events.clear();
  Frames(40);
  EXPECT_EQ(events, "");
  row.EnableMessage(0, Message("YES,YES,,,", -5));
  Frames(45);
  EXPECT_EQ(events, "over over ");
  row.DisableMessage();
  Frames(45);
  EXPECT_EQ(events, "over over ");
}

}  // namespace
