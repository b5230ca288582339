#pragma once

#include "Engine/Core/Ref.h"

namespace Corvalenta
{
class FieldVisitor;
class Node;
}

namespace Corvalenta::ZuzadAdide
{
// A passenger who waits beside the track, or a seat in a car. A seat is taken if its model is visible.
struct Passanger
{
    Ref<Node> model;
    bool boarded = false;

    void Fields(FieldVisitor& visit);
};
}
