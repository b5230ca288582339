// Compiled once for all tests.
#pragma once

#include "Engine/Precompiled.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
