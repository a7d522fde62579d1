#include "engine/scene/Frame.h"

int main() { engine::Frame::Run(); }
