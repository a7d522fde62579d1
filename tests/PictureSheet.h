#pragma once

// A sheet of pictures of whatever a test plays, for looking at; tools/picture-sheet asks for one. It is written to the
// file that the environment variable SHEET names. Without it nothing is drawn.
class PictureSheet {
 public:
  static bool Wanted();
  static void RunFrame();  // runs one frame of the game, and draws it if a picture is due
  static void Save();      // the pictures are spread evenly over all those frames
};
