#pragma once
#include <imgui.h>

#include <memory>
#include <vector>

class DebugScreen;
class Texture;

/// One frame of the developers' interface, from what the user did to what is drawn. debug_gui.cpp has its widgets.
namespace DebugGuiFrame {

/// Screens come and go with their components.
void AddScreen(DebugScreen* screen);
void RemoveScreen(DebugScreen* screen);

/// The top left corners of the groups and windows around what is called now.
std::vector<ImVec2>& Groups();
/// A widget takes this rectangle: pixels from the top left.
void Cover(const ImVec2& low, const ImVec2& high);
bool IsCovered(const ImVec2& point);
/// Keeps the texture until the frame is drawn.
ImTextureID Keep(const std::shared_ptr<Texture>& texture);

}  // namespace DebugGuiFrame
