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

// The record of the restaurant, as it is in memory.
const RovivOvoduzeLevel& SavedLevel();

// A part of the restaurant, built or not, such as "Bin" or "Table 1/_unlockedContent/Tips".
Node& Place(const std::string& path);

// A scripted player who runs the restaurant by joystick and taps. During the tutorial he does only what its text and
// arrows say, which tests them.
class Restaurateur
{
public:
    explicit Restaurateur(Player& player);

    // Waits until nothing covers the restaurant.
    void AwaitGame();

    // The tutorial's text; empty while there is none.
    std::string Instruction() const;

    // Does one errand, which ends early if the instruction changes.
    void FollowInstruction();

    // Does one errand of the daily work.
    void Work();

    // Buys the first item on offer that the player can pay for, if there is one.
    void BuySomething();

    // Stops at this distance from the middle of the place. Tables and the bin are solid, and need a larger distance.
    void GoTo(const Node& place, float distance = 0.4f);

    // Unlike `Player::Stand`, this deals with the shell's screens and with highlighted buttons meanwhile.
    void Rest(double seconds);

private:
    static void TapWhatIsHighlighted(Player& player);

    static const CarriedLoad& Hands();
    static int CountOn(const char* path);

    static const CustomerTable* DirtyTable();

    static const MoneyProvider* BiggestMoneyPile();

    // Whether the instruction has changed since the errand began.
    bool HasNews() const;

    void FollowWaypoint();

    void CloseOffice();

    void FetchBurgers(int count);

    void Deliver(const Node& place);

    Player& _player;
    std::string _following; // the instruction when the errand began
};
}
