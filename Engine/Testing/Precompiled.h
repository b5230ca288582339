// Compiled once for all tests.
#pragma once

#include "Engine/PrecompiledForFloors.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
