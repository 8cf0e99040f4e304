#pragma once

#include "controller/GameBase.h" // its place now
