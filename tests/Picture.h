#pragma once
#include <glm/vec2.hpp>
#include <string>

// With the environment variable PICTURES=folder, tests leave pictures of what they play in that folder. Without it
// nothing is drawn.

bool OpenForPictures(glm::ivec2 size);  // a window of so many pixels, which no display shows; false without PICTURES
void Picture(const std::string& name);  // draws the next frames, and saves the last one as NAME-LANGUAGE.png
