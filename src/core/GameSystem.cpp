/*
 * Stacks debug text with a cursor that stands at 10 after a reset and moves down by 13 with each
 * line.
 */
#include "core/GameSystem.h"

#include "engine/picture/DebugText.h"

void GameSystem::DebugResetLine() { posYGUI = 10; }

void GameSystem::DebugDrawTextLine(std::string_view text, int posx, int sizex) {
  constexpr int kLine = FontSize + SeparationY;
  engine::DebugText(std::string(text), {posx, posYGUI}, {sizex, kLine}, FontSize);
  posYGUI += kLine;
}
