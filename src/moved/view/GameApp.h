#pragma once

#include "controller/GameApp.h" // its place now
