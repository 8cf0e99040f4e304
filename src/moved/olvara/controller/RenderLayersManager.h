#pragma once

#include "controller/RenderLayersManager.h" // its place now
