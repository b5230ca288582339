/*
 * Components that vary a scene by drawing from the engine's random source: they thin out a pool of
 * objects, create copies of templates, or shift their node. Most act once when the scene starts,
 * but SelectRandom draws again on each enabling.
 */
#include "Legacy/Scripts/Scenes/RandomObjects.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Utils/Scene/Nodes.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
FIELDS(EnableRandom::Choice, Object, enableChange)
COMPONENT(EnableRandom, Component, _onlyEnableOne, _objectPool)
COMPONENT(ChanceToSpawn, Component, _randomizeOnStart, _chance, _template)
COMPONENT(SelectRandom, Component, _clearChildren, _alternatives)
COMPONENT(VariablePosition, Component, _range, _offset)

void EnableRandom::OnStart()
{
    if (_objectPool.empty())
    {
        return;
    }
    Random& random = GetRandom();
    std::vector<float> weights;
    std::ranges::transform(_objectPool, std::back_inserter(weights), &Choice::enableChange);
    // With weights 1 and 3, the second object is kept in about three of four draws. The -1 matches
    // no index.
    const int chosen = _onlyEnableOne ? random.WeightedIndex(weights) : -1;
    for (int i = 0; i < std::ssize(_objectPool); ++i)
    {
        const Choice& choice = _objectPool[static_cast<std::size_t>(i)];
        // Without _onlyEnableOne each object draws for itself, so all of them or none may stay.
        const bool stays = _onlyEnableOne ? i == chosen : random.Chance(choice.enableChange);
        choice.Object->SetActive(stays);
        if (!stays)
        {
            Destroy(*choice.Object);
        }
    }
}

void ChanceToSpawn::OnCreated()
{
    if (_randomizeOnStart)
    {
        Randomize();
    }
}

void ChanceToSpawn::Randomize()
{
    // A successful draw adds a copy beside those already there; only a failed one clears the node.
    if (GetRandom().Chance(_chance))
    {
        _template.Instantiate(GetNode());
    }
    else
    {
        Utils::DestroyChildren(GetNode());
    }
}

void SelectRandom::Randomize()
{
    if (_clearChildren)
    {
        Utils::DestroyChildren(GetNode());
    }
    if (_alternatives.empty())
    {
        return;
    }
    // The children are cleared before this, so drawing a null template can leave the node empty.
    if (const Template<Node>& chosen = GetRandom().Pick(_alternatives))
    {
        chosen.Instantiate(GetNode(), GetNode().WorldPose());
    }
}

void VariablePosition::OnStart()
{
    // Half the size is the reach to each side: a range of 4 moves the node at most 2 either way
    // from the offset.
    const Vector3 way = GetRandom().InSphere() * _range * 0.5f;
    GetNode().SetPosition(GetNode().Position() + _offset + way);
}
}
