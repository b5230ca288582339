/*
 * Collects the play-throughs that static objects register at program start, and finds them by
 * name.
 */
#include "Engine/Testing/PlayThrough.h"

#include <algorithm>
#include <vector>

namespace Corvalenta
{
namespace
{
std::vector<PlayThrough>& Table()
{
    // Made on first use, so that entries can register from other files in whatever order their
    // statics are set up.
    static std::vector<PlayThrough> table;
    return table;
}
}

std::span<const PlayThrough> PlayThrough::All()
{
    return Table();
}

const PlayThrough* PlayThrough::Find(std::string_view start)
{
    const auto found = std::ranges::find(Table(), start, &PlayThrough::Start);
    return found != Table().end() ? &*found : nullptr;
}

Detail::PlayThroughEntry::PlayThroughEntry(std::string_view start, void (*play)(Player&))
{
    Table().push_back({start, play});
}
}
