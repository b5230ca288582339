#pragma once

#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"

#include <string>

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::RovivOvoduze
{
class CarriedLoad;
class CustomerTable;
class MoneyProvider;
struct RovivOvoduzeLevel;

const RovivOvoduzeLevel& SavedLevel();

Node& Place(const std::string& path);

// Runs the restaurant by joystick and taps. In the tutorial he is obedient, and does nothing but what its words and
// arrows say.
class Restaurateur
{
public:
    explicit Restaurateur(Player& player);

    void AwaitGame();

    // Empty while there is none.
    std::string Instruction() const;

    // One errand, which ends early when the instruction changes.
    void FollowInstruction();

    // One errand of the daily work.
    void Work();

    // The first thing on offer that he can pay, if any.
    void BuySomething();

    void GoTo(const Node& place, float distance = 0.4f);

    void Rest(double seconds);

private:
    static void TapWhatIsHighlighted(Player& player);

    static const CarriedLoad& Hands();
    static int CountOn(const char* path);

    static const CustomerTable* DirtyTable();

    static const MoneyProvider* BiggestMoneyPile();

    bool HasNews() const;

    void FollowWaypoint();

    void CloseOffice();

    void FetchBurgers(int count);

    void Deliver(const Node& place);

    Player& _player;
    std::string _following;
};
}
