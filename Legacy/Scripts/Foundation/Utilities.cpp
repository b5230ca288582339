/*
 * Small helpers for shuffling, nodes and text.
 */
#include "Legacy/Scripts/Foundation/Utilities.h"

#include "Engine/Engine.h"
#include "Engine/Scene/Node.h"

namespace Corvalenta::Legacy::Utilities
{
namespace
{
struct Shuffler final : EngineSystem
{
    // Derived from the engine's seed, so the same seed gives the same shuffles.
    explicit Shuffler(Engine& engine) : Generator(Random(engine.Options().Seed).Fork()) {}

    Random Generator;
};
}

Random& RNG()
{
    return Engine::Current().Get<Shuffler>().Generator;
}

std::string Without(std::string text, std::string_view part)
{
    // An empty `part` would match forever, so it is skipped. The search goes on at the cut: "aabb"
    // without "ab" leaves "ab".
    for (std::size_t at = 0; !part.empty() && (at = text.find(part, at)) != text.npos;)
    {
        text.erase(at, part.size());
    }
    return text;
}

void HideChildren(const Node& node)
{
    for (int i = node.ChildCount() - 1; i >= 0; --i)
    {
        node.Child(i).SetActive(false);
    }
}
}
