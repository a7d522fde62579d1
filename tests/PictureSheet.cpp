/*
 * Gathers pictures of a running game in memory and joins them into one sheet, three in a row.
 * RunFrame takes them at an interval that doubles whenever there are more than 24, so even a long
 * play fits. Save comes last, since it closes the window.
 */
#include "PictureSheet.h"

#include <cstdlib>
#include <cstring>
#include <vector>

#include "engine/picture/Pixels.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

namespace {
constexpr glm::ivec2 kPictureSize{640, 360};
constexpr size_t kColumns = 3, kMostPictures = 24;

std::vector<engine::Pixels> pictures;
int framesRun = 0, framesBetween = 6;

const char* SheetFile() {
  static const char* const file = std::getenv("SHEET");
  return file;
}

// Keeps every other picture, and takes them half as often from now on.
void ThinOut() {
  // Of 25 pictures, those at 0, 2 and so on to 24 move to 0 to 12, and 13 remain. They were taken
  // at multiples of 12 frames, which is also the new interval, so the next ones follow evenly.
  for (size_t i = 2; i < pictures.size(); i += 2) pictures[i / 2] = std::move(pictures[i]);
  pictures.resize((pictures.size() + 1) / 2);
  framesBetween *= 2;
}
}  // namespace

bool PictureSheet::Wanted() { return SheetFile() != nullptr; }

void PictureSheet::RunFrame() {
  if (!Wanted()) return engine::Frame::Run();
  if (framesRun == 0) engine::Window::OpenOffscreen(kPictureSize);
  const bool due = framesRun++ % framesBetween == 0;
  engine::Window::SetDrawing(due || framesRun % framesBetween == 0);  // water mirrors the frame before
  engine::Frame::Run();
  if (due) pictures.push_back(engine::Window::Picture());
  engine::Window::SetDrawing(false);
  if (pictures.size() > kMostPictures) ThinOut();
}

void PictureSheet::Save() {
  if (pictures.empty() || !pictures.front()) return;
  const glm::ivec2 one = pictures.front().size;
  engine::Pixels sheet;
  // The rows are rounded up: 7 pictures need (7 + 2) / 3 = 3 rows.
  sheet.size = one * glm::ivec2(kColumns, (pictures.size() + kColumns - 1) / kColumns);
  sheet.bytes.resize(size_t(sheet.size.x) * sheet.size.y * 4);
  for (size_t i = 0; i < pictures.size(); ++i) {
    const glm::ivec2 corner = one * glm::ivec2(i % kColumns, i / kColumns);
    for (int y = 0; y < one.y; ++y)
      std::memcpy(&sheet.bytes[(size_t(corner.y + y) * sheet.size.x + corner.x) * 4], pictures[i].At(0, y), one.x * 4);
  }
  sheet.Save(SheetFile());
  engine::Window::Close();
}
