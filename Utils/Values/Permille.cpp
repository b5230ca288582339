#include "Utils/Values/Permille.h"

#include <fmt/format.h>

namespace Corvalenta::Utils
{
std::string Permille::AsFullPercentageString() const
{
    return fmt::format("{}%", Permilles / 10);
}

std::string Permille::AsPercentageString() const
{
    return fmt::format("{:.1f}%", Permilles / 10.0);
}
}
