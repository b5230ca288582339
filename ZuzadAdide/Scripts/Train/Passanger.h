#pragma once

#include "Engine/Core/Ref.h"

namespace Corvalenta
{
class FieldVisitor;
class Node;
}

namespace Corvalenta::ZuzadAdide
{
// Somebody who waits beside the track, or a seat that is taken as soon as its model is seen.
struct Passanger
{
    Ref<Node> model;
    bool boarded = false;

    void Fields(FieldVisitor& visit);
};
}
