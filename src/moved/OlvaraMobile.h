#pragma once

#include "controller/OlvaraMobile.h" // its place now
