#include "engine/render/debug_gui_frame.h"

#include <imgui_internal.h>

#include "engine/core/clock.h"
#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/input/input.h"
#include "engine/render/debug_gui.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"

namespace {

std::vector<DebugScreen*> s_screens;
std::vector<ImVec4> s_covered, s_coveredNow;
std::vector<std::shared_ptr<Texture>> s_textures;
std::vector<ImVec2> s_groups;

/// The library hears of them by their places here.
constexpr std::pair<ImGuiKey, const char*> kKeys[] = {
    {ImGuiKey_Backspace, "Backspace"}, {ImGuiKey_Delete, "Delete"}, {ImGuiKey_LeftArrow, "Left"},
    {ImGuiKey_RightArrow, "Right"},    {ImGuiKey_UpArrow, "Up"},    {ImGuiKey_DownArrow, "Down"},
    {ImGuiKey_Home, "Home"},           {ImGuiKey_End, "End"},       {ImGuiKey_Enter, "Return"},
    {ImGuiKey_Escape, "Escape"},       {ImGuiKey_Tab, "Tab"}};

std::shared_ptr<Picture> StartLibrary() {
  ImGui::CreateContext();
  ImGuiIO& io = ImGui::GetIO();
  io.IniFilename = nullptr;  // windows stand where their callers put them
  io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
  for (int i = 0; i < std::ssize(kKeys); ++i) io.KeyMap[kKeys[i].first] = i;
  ImGui::GetStyle().WindowPadding = {0, 0};
  unsigned char* pixels = nullptr;
  int width = 0, height = 0;
  io.Fonts->GetTexDataAsAlpha8(&pixels, &width, &height);
  auto letters = Picture::Make(width, height, Picture::Format::Mask);
  std::copy(pixels, pixels + width * height, letters->PixelsToChange().begin());
  return letters;
}

void TakeInput() {
  ImGuiIO& io = ImGui::GetIO();
  const auto height = static_cast<float>(Screen::Height());
  io.DisplaySize = {static_cast<float>(Screen::Width()), height};
  io.DeltaTime = std::max(Time::RealFrame(), 1e-4f);
  glm::vec2 pointer = Input::PointerPosition();
  io.MouseDown[0] = false;
  for (const Touch& touch : Input::Touches()) {
    if (touch.id != 0) continue;
    pointer = touch.position;
    io.MouseDown[0] = touch.IsDown();
  }
  io.MousePos = {pointer.x, height - pointer.y};
  io.MouseWheel = Input::Wheel();
  for (int i = 0; i < std::ssize(kKeys); ++i) io.KeysDown[i] = Input::IsKeyHeld(kKeys[i].second);
  std::string text = Input::TypedText();
  std::erase(text, '\b');
  io.AddInputCharactersUTF8(text.c_str());
}

void Draw(const ImDrawData& data, const std::shared_ptr<Picture>& letters) {
  static_assert(sizeof(ImDrawVert) == 20);
  static const VertexLayout layout{{{0, 2}, {3, 2}, {7, 4, VertexLayout::Kind::Byte}}};
  static const auto material = Material::Make("debug_gui");
  Drawing::SetTarget(nullptr);
  const auto height = static_cast<int>(data.DisplaySize.y);
  material->SetVector("_Size", {data.DisplaySize.x, data.DisplaySize.y, 0, 0});
  for (int i = 0; i < data.CmdListsCount; ++i) {
    const ImDrawList* list = data.CmdLists[i];
    const auto mesh = Mesh::Make("debug widgets");
    mesh->SetVertexBytes(layout,
                         std::as_bytes(std::span(list->VtxBuffer.Data, static_cast<size_t>(list->VtxBuffer.Size))));
    int part = 0;
    for (const ImDrawCmd& command : list->CmdBuffer) {
      std::vector<uint32_t> corners(list->IdxBuffer.Data + command.IdxOffset,
                                    list->IdxBuffer.Data + command.IdxOffset + command.ElemCount);
      for (uint32_t& corner : corners) corner += command.VtxOffset;
      mesh->SetTriangles(corners, part++);
    }
    part = 0;
    for (const ImDrawCmd& command : list->CmdBuffer) {
      const ImVec4& clip = command.ClipRect;
      Drawing::SetClip(static_cast<int>(clip.x), height - static_cast<int>(clip.w), static_cast<int>(clip.z - clip.x),
                       static_cast<int>(clip.w - clip.y));
      const auto kept = reinterpret_cast<size_t>(command.TextureId);  // from 1 on; 0 are letters and plain shapes
      material->SetKeyword("LETTERS", kept == 0);
      material->SetTexture("_MainTex", kept ? s_textures[kept - 1] : letters);
      if (command.ElemCount) Drawing::Draw(*mesh, *material, glm::mat4(1), part);
      ++part;
    }
  }
  Drawing::RemoveClip();
}

void DrawScreen(DebugScreen& screen) {
  const auto* component = dynamic_cast<Component*>(&screen);
  if (!component || !component->IsRunning()) return;
  ImGui::SetNextWindowPos({0, 0});
  ImGui::SetNextWindowSize(ImGui::GetIO().DisplaySize);
  ImGui::Begin("screen", nullptr,
               ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoBackground | ImGuiWindowFlags_NoMove |
                   ImGuiWindowFlags_NoBringToFrontOnFocus | ImGuiWindowFlags_NoNav);
  Guarded("debug screen", [&] { screen.DrawDebug(); });
  // An error in it may leave groups and windows open; this ends them with the screen's own one.
  ImGui::ErrorCheckEndFrameRecover(nullptr);
  s_groups.clear();
  DebugGui::Wear(nullptr);
}

void RunFrame() {
  if (s_screens.empty()) return s_covered.clear();
  static const std::shared_ptr<Picture> letters = StartLibrary();
  TakeInput();
  ImGui::NewFrame();
  for (DebugScreen* screen : std::vector(s_screens)) {
    if (std::find(s_screens.begin(), s_screens.end(), screen) != s_screens.end()) DrawScreen(*screen);
  }
  ImGui::Render();
  if (Screen::IsDrawn()) Draw(*ImGui::GetDrawData(), letters);
  s_textures.clear();
  s_covered = std::exchange(s_coveredNow, {});
}

const bool s_step = (AddFrameStep(FrameStage::Draw, DrawOrder::kDebug, &RunFrame), true);

}  // namespace

void DebugGuiFrame::AddScreen(DebugScreen* screen) { s_screens.push_back(screen); }
void DebugGuiFrame::RemoveScreen(DebugScreen* screen) { std::erase(s_screens, screen); }

std::vector<ImVec2>& DebugGuiFrame::Groups() { return s_groups; }

void DebugGuiFrame::Cover(const ImVec2& low, const ImVec2& high) {
  s_coveredNow.push_back({low.x, low.y, high.x, high.y});
}

bool DebugGuiFrame::IsCovered(const ImVec2& point) {
  return std::any_of(s_covered.begin(), s_covered.end(), [&](const ImVec4& rect) {
    return point.x >= rect.x && point.y >= rect.y && point.x < rect.z && point.y < rect.w;
  });
}

ImTextureID DebugGuiFrame::Keep(const std::shared_ptr<Texture>& texture) {
  s_textures.push_back(texture);
  return reinterpret_cast<ImTextureID>(s_textures.size());
}
