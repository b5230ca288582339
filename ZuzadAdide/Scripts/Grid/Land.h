#pragma once

#include "Engine/Content/Template.h"

#include <string>

namespace Corvalenta::ZuzadAdide
{
class Block;

// The country that the train crosses from one station to the next.
struct Land
{
    void Fields(FieldVisitor& visit);

    std::string Name;
    Template<Block> Plain; // its ground is also that of all track pieces
    Template<Block> Obstacle;
};
}
