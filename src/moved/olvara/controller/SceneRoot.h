#pragma once

#include "controller/SceneRoot.h" // its place now
