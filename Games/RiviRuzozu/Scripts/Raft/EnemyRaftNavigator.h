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
// Steers one enemy: it waits until the player is near, then chases him, or flees if he has two cannons more.
class EnemyRaftNavigator final : public Service, public IRaftNavigator
{
public:
    static constexpr float ENGAGEMENT_DISTANCE = 8;

    explicit EnemyRaftNavigator(Random& random) : _random(random) {}

    const ReadOnlyProperty<std::optional<Vector2>>& Direction() const override { return _direction; }

    // Until one of the two has sunk. The direction then stays as it is.
    Task<> StartAILoop(Ref<IRaft> myRaft, Ref<IRaft> playerRaft, CancellationToken ct);

private:
    Task<> SetDirectionBasedOnPlayer(CancellationToken ct);
    Task<> StuckDetection(CancellationToken ct);
    // Takes at least a frame.
    Task<> WaitUntilTimeOrEvent(double seconds, CancellationToken ct);
    void FacePlayer();
    void Escape();
    void Steer(Vector2 direction) { _direction.Set(Normalized(direction)); }
    void StopSteering() { _direction.Set(std::nullopt); }
    bool AreBothAfloat() const { return _myRaft && _playerRaft; }
    // It has run into the player, and has no wish to get away.
    bool IsAlongside() const;

    Random& _random;
    Ref<IRaft> _myRaft;
    Ref<IRaft> _playerRaft;

    Property<std::optional<Vector2>> _direction;
    bool _isStuck = false;
    bool _isEscaping = false;
    float _escapeOffset = 0; // the flight's share to the side, from -1 to 1
    int _escapeIterationCount = 0;
};
}
