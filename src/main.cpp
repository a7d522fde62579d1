/*
 * Starts the engine with the command line and returns its result.
 */
#include "engine/app/Application.h"

int main(int count, char** arguments) { return engine::Application::Run(count, arguments); }
