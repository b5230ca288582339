#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"
#include "Games/RiviRuzozu/Scripts/Raft/IRaftController.h"

namespace Corvalenta
{
class Random;
}

namespace Corvalenta::RiviRuzozu
{
// Steers one enemy's raft. The raft waits until the player is near. Then it chases the player, or flees if the player
// has at least two more cannons.
class EnemyRaftNavigator final : public Service, public IRaftNavigator
{
public:
    static constexpr float ENGAGEMENT_DISTANCE = 8; // between the middles of both rafts

    explicit EnemyRaftNavigator(Random& random) : _random(random) {}

    const ReadOnlyProperty<std::optional<Vector2>>& Direction() const override { return _direction; }

    // Steers until one of the two rafts has sunk. `Direction` then keeps its last value.
    Task<> StartAILoop(Ref<IRaft> myRaft, Ref<IRaft> playerRaft, CancellationToken ct);

private:
    Task<> SetDirectionBasedOnPlayer(CancellationToken ct);
    Task<> StuckDetection(CancellationToken ct);
    // Waits until the time is over, or the raft is stuck or `IsAlongside`, but for at least one frame.
    Task<> WaitUntilTimeOrEvent(double seconds, CancellationToken ct);
    void FacePlayer();
    void Escape();
    void Steer(Vector2 direction) { _direction.Set(Normalized(direction)); }
    void StopSteering() { _direction.Set(std::nullopt); }
    bool AreBothAfloat() const { return _myRaft && _playerRaft; }
    // Whether the raft touches the player's and is not fleeing.
    bool IsAlongside() const;

    Random& _random;
    Ref<IRaft> _myRaft;
    Ref<IRaft> _playerRaft;

    Property<std::optional<Vector2>> _direction;
    bool _isStuck = false;
    bool _isEscaping = false;
    float _escapeOffset = 0; // how much of the flight goes to the side, from -1 to 1
    int _escapeIterationCount = 0;
};
}
