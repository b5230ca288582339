/*
 * Gives pet ids a type of their own, distinct from other text ids.
 */
#pragma once

#include "Utils/Values/TextId.h"

namespace Corvalenta::Application
{
struct PetId : Utils::TextId<PetId>
{
    using TextId::TextId;
};
}
