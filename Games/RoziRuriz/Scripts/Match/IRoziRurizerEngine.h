#pragma once

#include <vector>

namespace Corvalenta::RoziRuriz
{
struct LevelLayout;
class RoziRurizCharacter;
class RoziRurizerBall;

// The arena of the match that comes next.
struct NextArena
{
    const LevelLayout& Layout;
    int Number; // 1 for the first of all levels
    int Count;  // of all levels
    int Round;  // 1 until all levels have been played. The player knows it as the number of the tour.
};

// What the game's screen needs of the match: the actions of its buttons, and what it shows.
class IRoziRurizerEngine
{
public:
    virtual void StartGame() = 0;
    // Spends a token on a boost, of which there is only one kind. A player without tokens is offered some.
    virtual void BoostAPressed() = 0;
    // Only the first call after each match has an effect.
    virtual void ContinueFromResultScreen() = 0;
    // The player loses the match and gets no stars for the rank. Does nothing if the match has been decided.
    virtual void QuitMatch() = 0;
    // True from when the player leaves a result until the next match starts.
    virtual bool IsGameOver() const = 0;
    // Changes as soon as a match has been decided, while its result is still shown.
    virtual NextArena GetNextArena() const = 0;
    // The rivals that are left, the one nearest to the player first.
    virtual std::vector<const RoziRurizCharacter*> RivalsByDistance() const = 0;
    // A rival's ball that rolls towards the player, or null.
    virtual const RoziRurizerBall* ThreateningBall() const = 0;

protected:
    ~IRoziRurizerEngine() = default;
};
}
