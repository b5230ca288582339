/*
 * Stacks things on a grid of slots and hands them to a nearby player one at a time. The number of
 * things lying there decides where the next one goes, so things are added and taken only at the
 * end of the list. The grid is created when the first thing is placed. Entering the trigger starts
 * a giving loop, which runs until the pile is empty or the player is too far away.
 */
#include "Games/GameHub/Scripts/Coins/CurrencyStack.h"

#include "Engine/Core/Log.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Quaternion.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Utils/DeveloperKeys.h"

#include <fmt/format.h>

#include <algorithm>

namespace Corvalenta::GameHub
{
COMPONENT(CurrencyStack, Component, _resourcePrefab, _attractor, _spacingX, _spacingY, _verticalSpacing, _slotGrid,
          _randomPos, _particleController, _depositDistance, _resourceCount, _maxResourceCount)

void CurrencyStack::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::K))
    {
        AddResource();
    }
    if (_isAttracting && _playerTransform)
    {
        // Aims one unit above the player's origin, and is repeated each frame because the player
        // moves.
        _attractor->SetPosition(_playerTransform->Position() + Axis::Up);
    }
}

void CurrencyStack::OnTriggerEnter(Collider& other)
{
    if (other.GetNode().Tag() != "Player")
    {
        return;
    }
    _playerTransform = other.GetNode();
    // A second entry while the loop still runs must not start another, or two loops would take
    // from the same pile.
    if (!_giving && !_resources.empty())
    {
        _isAttracting = true;
        GiveResources().Forget();
    }
}

void CurrencyStack::AddResource(bool isCounted)
{
    if (!Full())
    {
        _resourceCount += isCounted ? 1 : 0;
        Node& resource = PlaceResource();
        resource.SetRotation(FromEuler(0, DrawYaw(), 0));
        ScaleTo(resource, 1.0f, 0.5).From(0);
    }
}

void CurrencyStack::AddResourceFromPosition(Vector3 start)
{
    if (!Full())
    {
        ++_resourceCount;
        Node& resource = PlaceResource();
        // The resting place has to be read before the thing is moved to `start`, because the jump
        // needs it as its goal.
        const Vector3 target = resource.Position();
        Random& random = GetRandom();
        resource.SetWorldPose(
            {start, FromEuler(Vector3(Vector3Int{random.Int(0, 300), random.Int(0, 300), random.Int(0, 300)}))});
        ScaleTo(resource, 1.0f, 0.1).From(0);
        JumpTo(resource, target, 1, 0.5);
        RotateTo(resource, {0, DrawYaw(), 0}, 0.5);
    }
}

void CurrencyStack::AddResources()
{
    // A count above the limit is cut first. With a limit of 200, a count of 250 becomes 200, and
    // the loop below fills the pile exactly.
    _resourceCount = std::min(_resourceCount, _maxResourceCount);
    if (_resources.empty())
    {
        for (int i = 0; i < _resourceCount; ++i)
        {
            // These things are in the count already. Counting them again would raise the loop's
            // own limit with each pass.
            AddResource(/*isCounted=*/false);
        }
        LogInfo("Added resources {}", _resourceCount);
    }
}

Vector3 CurrencyStack::NewResourcePosition() const
{
    return _newResourceScaler ? _newResourceScaler->Position() : GetNode().Position();
}

void CurrencyStack::CreateSlots()
{
    for (int y = 0; y < _slotGrid.y; ++y)
    {
        for (int x = 0; x < _slotGrid.x; ++x)
        {
            Node& slot = Node::Create(fmt::format("Slot {}, {}", x, y), &GetNode());
            // Columns run along x and rows towards negative z. With the default 3 by 3 grid and
            // spacing 0.25, the last slot lies at (0.5, 0, -0.5).
            slot.SetLocalPosition({_spacingX * static_cast<float>(x), 0, -_spacingY * static_cast<float>(y)});
            _resourceSlots.emplace_back(slot);
        }
    }
}

Node& CurrencyStack::PlaceResource()
{
    if (_resourceSlots.empty())
    {
        CreateSlots();
    }
    // A layer fills before the next begins. With 9 slots and 10 things lying there, the new one
    // goes to slot 10 % 9 = 1 in layer 10 / 9 = 1.
    Node& slot = *_resourceSlots.at(_resources.size() % _resourceSlots.size());
    const auto row = static_cast<float>(_resources.size() / _resourceSlots.size());
    const auto jitter = [this] { return GetRandom().Float(-_randomPos, _randomPos); };

    Node& resource = _resourcePrefab.Instantiate(slot);
    resource.SetPosition(slot.Position() + Axis::Up * _verticalSpacing * row + Vector3{jitter(), jitter(), jitter()});
    _resources.emplace_back(resource);
    return resource;
}

float CurrencyStack::DrawYaw() const
{
    return static_cast<float>(GetRandom().Int(-5, 5));
}

Task<> CurrencyStack::GiveResources()
{
    _giving = true;
    // Distance is checked before each thing, so walking away stops the giving with the rest still
    // on the pile.
    while (!_resources.empty() && _playerTransform &&
           glm::distance(_playerTransform->Position(), GetNode().Position()) < _depositDistance)
    {
        GiveNewest();
        co_await Delay(0.02);
    }
    _giving = false;
}

void CurrencyStack::GiveNewest()
{
    Node& resource = *_resources.back();
    _resources.pop_back();
    --_resourceCount;
    // The particle source is moved while the thing still exists, so that the particle starts where
    // it lay.
    _particleController->GetNode().SetPosition(resource.Position());
    if (!_resources.empty())
    {
        _newResourceScaler = _resources.back()->FindBelow("Resource Scaler");
    }
    Destroy(resource);
    _particleController->EmitParticle();
}
}
