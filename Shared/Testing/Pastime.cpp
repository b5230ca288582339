/*
 * Collects pastimes in one table as their entries are constructed, and finds them by game.
 */
#include "Shared/Testing/Pastime.h"

#include <algorithm>
#include <vector>

namespace Corvalenta::Shared
{
namespace
{
// Created on first use, so entries in other source files can register in whatever order those are
// initialized.
std::vector<Pastime>& Table()
{
    static std::vector<Pastime> table;
    return table;
}
}

std::span<const Pastime> Pastime::All()
{
    return Table();
}

const Pastime* Pastime::Find(std::string_view game)
{
    const auto found = std::ranges::find(Table(), game, &Pastime::Game);
    return found != Table().end() ? &*found : nullptr;
}

Detail::PastimeEntry::PastimeEntry(Pastime pastime)
{
    Table().push_back(std::move(pastime));
}
}
