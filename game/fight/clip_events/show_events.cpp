#include "game/fight/clip_events/show_events.h"

#include "engine/animation/clip.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"

using enum SoundEffect;

namespace {

constexpr const char* kImpacts = "effects/impacts/";
constexpr const char* kHighvoltage = "effects/Highvolatage_Vfx/Highvolatage_Vfx/Prefabs/";
constexpr const char* kVesuvius = "effects/Vesuvius_Vfx/Prefabs/";
constexpr const char* kChiller = "effects/Chiller_Vfx/Prefabs/";
constexpr const char* kGemstone = "effects/Gemstone_Vfx/Prefabs/";
constexpr const char* kIronchord = "effects/Ironchord_Vfx/Prefabs/";

constexpr const char* kAnubisProps = "robots_ab/anubis/animation/unique/robot@";
constexpr const char* kVesuviusProps = "robots_ab/vesuvius/animation/unique/robot@";
constexpr const char* kChillerProps = "robots_ab/chiller/animation/unique/robot@";
constexpr const char* kGemstoneProps = "robots_ab/gemstone/animation/unique/robot@";
constexpr const char* kIronchordProps = "robots_ab/ironchord/animation/unique/robot@";

}  // namespace

/// The spelling of events and effects is that of the clips and files that name them.
struct ShowEvents::Table {
  static constexpr Item kItems[] = {
      // ---- Fire and rockets ----
      {"EnableHandFireEffect", OnBone, kImpacts, "hand_fire", {.place = Fire, .parts = "RightHand~LeftHand"}},
      {"DisableHandFireEffect", Remove, "", "", {Fire}},
      {"EnableWildFireEffect", OnBone, kImpacts, "hand_fire", {.place = Fire, .parts = "RightHand"}},
      {"StopWildFireEffect", Remove, "", "", {Fire}},
      {"EnableZeroGFireEffect",
       OnBone,
       kImpacts,
       "zerog_thruster",
       {.place = Thruster, .parts = "MiddleBody", .sound = ZeroG_Fire_sfx, .isLoop = true, .swaps = "Thurster"}},
      {"DisableZeroGFireEffect", Remove, "", "", {Thruster}},
      {"EnableZeroGRocketEffect", AtRobot, kImpacts, "zerog_missile_effect", {.sound = ZeroG_Rocket_sfx}},
      {"BlastEffect", Body, kImpacts, "blast_effect", {.sound = ZeroG_Blast_sfx, .secondSound = Long_Bang}},
      {"ExplosionEffect", Body, kImpacts, "Explosion", {.timing = Timed, .sound = Heavy_Attack}},
      {"EnableDarazFireEffect", Nothing},
      {"DisableDarazFireEffect", Nothing},

      // ---- The tomb of anubis, the heart of pulsewright ----
      {"PlayTombAnimation", Prop, kAnubisProps, "anubistombe_intro", {Tomb, Once}},
      {"PlayAnubisWinAnimation", Prop, kAnubisProps, "anubistombe_win", {Tomb, Add}},
      {"DestroyTombStone", Remove, "", "", {Tomb}},
      {"Heart", OnBone, kImpacts, "heart", {.place = Core, .swaps = "Core"}},
      {"DisableHeartEffect", Remove, "", "", {Core}},
      {"PulsewrightSp3", Spark, kImpacts, "pulsewright_sp3"},

      // ---- The lightning of highvoltage ----
      {"PlayIntroOrbEffect",
       AtRobot,
       kHighvoltage,
       "FX_Intro_Particle_Orb",
       {.offset = {0, 3.46f, 0}, .then = &ShowEvents::HideShadow}},
      {"PlayOrbEffect", OnBone, kHighvoltage, "FX_Particle_Orb_Hands", {.timing = Timed}},
      {"PlayElectricChargeEffect", OnBone, kHighvoltage, "FX_Electric_charges", {.timing = Timed}},
      {"PlayElectricHitEffect", Spark, kHighvoltage, "FX_Electric_Hit_Effect", {.then = &ShowEvents::RaiseAtVictory}},
      {"PlayLightningEffect",
       Body,
       kHighvoltage,
       "FX_Lightning_Effect",
       {.parts = "Head", .timing = Timed, .then = &ShowEvents::StrikeFromAbove}},
      {"PlayLightningStrikeEffect", Turned, kHighvoltage, "FX_Electricity_Hands"},
      {"PlayAnimatedOrbEffect", OnBone, kHighvoltage, "FX_Particle_Animated_Orb"},

      // ---- The lava of vesuvius ----
      {"PlayLavaIntroRockAnim",
       Prop,
       kVesuviusProps,
       "vesuvius_intro_rock_prop",
       {.place = LavaRock, .again = Add, .isOtherwise = true}},
      {"PlayLavaRockEffectWin",
       Prop,
       kVesuviusProps,
       "vesuvius_win_lavarock",
       {.place = LavaRock, .again = Add, .offset = {0, 0.05f, 0}, .isOtherwise = true}},
      {"PlayLavaStoneEffectRipOff",
       Prop,
       kVesuviusProps,
       "vesuvius_ripoff_lava",
       {.place = LavaStone, .isOtherwise = true}},
      {"DestroyLavaStone", Remove, "", "", {LavaStone}},
      {"PlayLavaGroundImpactEffect", Turned, kVesuvius, "FX_Lava_Ground_Impact"},
      {"PlayLavaFireTrailEffect", OnBone, kVesuvius, "FX_Lava_Fire_Trail"},
      {"PlayLavaFireballEffect", OnBone, kVesuvius, "FX_Lava_Fireball"},
      {"PlayLavaFireEffect", OnBone, kVesuvius, "FX_Lava_Fire"},
      {"PlayLavaFireballHeadEffect", OnBone, kVesuvius, "FX_Lava_Fireball_Head"},
      {"PlayLavaLargeHitEffect", Spark, kVesuvius, "FX_Lava_Hit_Large"},
      {"PlayLavaMediumHitEffect", Spark, kVesuvius, "FX_Lava_Hit_Med"},
      {"PlayLavaSmallHitEffect", Spark, kVesuvius, "FX_Lava_Hit_Small"},

      // ---- The ice of chiller ----
      {"PlayChillerSp2SpikeAnim", Prop, kChillerProps, "chiller_specialmove2_spikes", {Spikes, Once}},
      {"PlayChillerWinSpikeAnim", Prop, kChillerProps, "chiller_win_spikes", {Spikes, Once}},
      {"DestroySpike", Remove, "", "", {Spikes}},
      {"PlayChillerFallImpactEffect", Spark, kChiller, "FX_Fall_Impact", {.then = &ShowEvents::HangOnBone}},
      {"PlayChillerPunchImpactEffect", Spark, kChiller, "FX_Punch_attack"},
      {"PlayChillerSparkEffect", Spark, kChiller, "FX_Spark"},
      {"PlayChillerOrbEffect", OnBone, kChiller, "FX_Particle_Orb", {.timing = MayBeTimed}},

      // ---- The stones of gemstone ----
      {"PlayGemstoneRockIntroAnim", Prop, kGemstoneProps, "gemstone_intro_rock", {Rock, Once}},
      {"PlayGemstoneRippOffRockAnim", Prop, kGemstoneProps, "gemstone_ripoff_thronegems", {Rock}},
      {"PlayGemstoneSP2RockAnim", Prop, kGemstoneProps, "gemstone_specialmove2_rock", {Rock}},
      {"DestroyGemstoneRock", Remove, "", "", {Rock}},
      {"PlayGemstoneThroneAnim", Prop, kGemstoneProps, "gemstone_win_throne", {Throne, Once}},
      {"PlayGemstoneHammerSP3Anim", Prop, kGemstoneProps, "gemstone_specialmove3_hammer", {Hammer}},
      {"PlayGemstoneHammerWinAnim", Prop, kGemstoneProps, "gemstone_win_hammer", {Hammer, Once}},
      {"DestroyGemstoneHammer", Remove, "", "", {Hammer}},
      {"RockGroundImpact", AtRobot, kGemstone, "FX_Rock_Intro_Ground_Dust_Impact", {.isOtherwise = true}},
      {"RockPunchImpact", Body, kGemstone, "FX_Rock_Intro_Dust_Punch_Impact"},
      {"GemstonePunchImpact", Body, kGemstone, "FX_Rock_SP1_Punch_Normal_Impact"},
      {"GemstoneHeavyPunchImpact", Body, kGemstone, "FX_Rock_SP1_Punch_Heavy_Impact"},
      {"GemstoneSp2FallImpact", Body, kGemstone, "FX_Rock_SP2_Dust_Fall"},
      {"GemstoneSp3HammerImpact", Body, kGemstone, "FX_Rock_SP3_Hit_Impact"},
      {"GemstoneSp2RockDustEffect", Body, kGemstone, "FX_Rock_SP2_Dust_Energy"},
      {"GemstoneSp2VibrateEffect", OnBone, kGemstone, "FX_Rock_SP2_Fist_Vibration_Aura_V1"},
      {"GemstoneIntroPunch", Spark, kImpacts, "heavy_attack", {.offset = {0, 0.4f, 0}}},
      {"GemstoneWinHammerEffect",
       AtRobot,
       kGemstone,
       "FX_Rock_Win_Hammer_Ground_Dust_Impact",
       {.offset = {1.25f, 0, 0.2f}, .beside = Hammer}},
      {"ThroneEmergeEffect",
       AtRobot,
       kGemstone,
       "FX_Rock_Win_Throne_Dust",
       {.offset = {0, 0, -0.7f}, .beside = Throne}},

      // ---- The guitar of ironchord ----
      {"PlayGuiterIntroAnim", Prop, kIronchordProps, "ironchord_intro_guitar", {Guitar}},
      {"PlayGuiterSP2Anim", Prop, kIronchordProps, "ironchord_specialmove2_guitar", {Guitar}},
      {"PlayGuiterSP3Anim", Prop, kIronchordProps, "ironchord_specialmove3_guitar", {Guitar}},
      {"PlayGuiterRippoffAnim", Prop, kIronchordProps, "ironchord_ripoff_guitar", {Guitar}},
      {"PlayGuiterWinAnim", Prop, kIronchordProps, "ironchord_win_guitar", {Guitar}},
      {"DestroyStandaloneGuiter", Remove, "", "", {Guitar}},
      {"PlayGongSP3Anim", Prop, kIronchordProps, "ironchord_specialmove3_gong", {Gong}},
      {"DestroyGong", Remove, "", "", {Gong}},
      {"PlaySoundWaveNormal", OnBone, kIronchord, "FX_Sound_Wave_Normal"},
      {"PlaySoundLightningStrikeEffect", OnBone, kIronchord, "FX_Sound_Lightning_Strike"},
      {"PlaySoundWaveGuitar", Turned, kIronchord, "FX_Sound_Wave_Guitar"},
      {"PlayTornadoWithSoundNotes",
       AtRobot,
       kIronchord,
       "FX_Tornado_With_SoundNotes",
       {.then = &ShowEvents::StandBeforeCamera}},
      {"PlayThunderEffect", Spark, kIronchord, "FX_Thunder"},
      {"PlayAnarFireworkEffect", Spark, kIronchord, "FX_Sound_Anar_Firework"},
      {"PlayFireworkEffect", Spark, kIronchord, "FX_Sound_Firework"},
      {"PlaySoundHitLargeEffect", Spark, kIronchord, "FX_Sound_Hit_Large"},
      {"PlaySoundHitMedEffect", Spark, kIronchord, "FX_Sound_Hit_Med"},
      {"PlaySoundHitSmallEffect", Spark, kIronchord, "FX_Sound_Hit_Small"},
      {"PlaySoundWaveGongEffect", Spark, kIronchord, "FX_SoundWave_For_Gong"},
      {"PlaySoundGroundImpactEffect", Spark, kIronchord, "FX_Sound_Ground_Impact"},

      {"PlayArenaVfx", Nothing},
  };
};

std::span<const ShowEvents::Item> ShowEvents::Items() { return Table::kItems; }

template <size_t Line>
void ShowEvents::BringLine(const std::string& text) {
  Bring(Table::kItems[Line], text);
}

/// Events call operations by name, so each line of the table is one.
template <size_t... Lines>
bool ShowEvents::Register(std::index_sequence<Lines...>) {
  RegisterComponent<ShowEvents> known;
  (known.Operation(Table::kItems[Lines].event, &ShowEvents::BringLine<Lines>), ...);
  known.Operation("PlayProp", &ShowEvents::PlayProp)
      .Operation("ShowTrail", &ShowEvents::ShowTrail)
      .Operation("HideTrail", &ShowEvents::HideTrail)
      .Operation("HideGuitar", &ShowEvents::HideGuitar)
      .Operation("ShowGuiter", &ShowEvents::ShowGuiter)
      .Operation("RocketTargetPos", &ShowEvents::RocketTargetPos)
      .Operation("ShootRocket", &ShowEvents::ShootRocket);
  return true;
}
const bool ShowEvents::s_isRegistered = Register(std::make_index_sequence<std::size(Table::kItems)>());

void ShowEvents::Prepare(const std::vector<ClipEvent>& events) {
  for (const ClipEvent& event : events) {
    const auto item = std::ranges::find(Table::kItems, event.operation, &Item::event);
    if (item == std::end(Table::kItems) || !*item->name) continue;
    if (auto found = AssetBundles::LoadResource<Template>(item->Path())) {
      found->Root();
      m_loaded.push_back(std::move(found));
    }
  }
}
