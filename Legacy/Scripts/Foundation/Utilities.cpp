#include "Legacy/Scripts/Foundation/Utilities.h"

#include "Engine/Engine.h"
#include "Engine/Scene/Node.h"

namespace Corvalenta::Legacy::Utilities
{
namespace
{
struct Shuffler final : EngineSystem
{
    explicit Shuffler(Engine& engine) : Generator(Random(engine.Options().Seed).Fork()) {}

    Random Generator;
};
}

Random& RNG()
{
    return Engine::Current().Get<Shuffler>().Generator;
}

void HideChildren(const Node& node)
{
    for (int i = node.ChildCount() - 1; i >= 0; --i)
    {
        node.Child(i).SetActive(false);
    }
}
}
