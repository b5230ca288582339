#pragma once

#include "Engine/Tasks/Task.h"

#include <memory>
#include <string>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Application
{
class GameId;

// A part of a game's page that another feature provides, such as the leaderboard.
class IGameSelectionGameFeature
{
public:
    virtual ~IGameSelectionGameFeature() = default;
    virtual std::string FeatureId() const = 0;
    // Lower numbers come first on the page. Parts with the same number are ordered by their ids.
    virtual int Order() const = 0;
    // Null if there is nothing to show.
    virtual Task<Node*> LoadAndInstantiate(Node& parent, CancellationToken ct) = 0;
};

class IGameSelectionGameFeatureProvider
{
public:
    // Null if this game does not have the feature.
    virtual std::shared_ptr<IGameSelectionGameFeature> Get(const GameId& gameId) = 0;

protected:
    ~IGameSelectionGameFeatureProvider() = default;
};
}
