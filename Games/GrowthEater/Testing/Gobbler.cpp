/*
 * Plays a level by steering and tapping like a player. Play taps the start button, Eat steers
 * until one of the screens after the eating appears, and Fight goes on from whichever that is.
 * Both phases share IsEatingOver, so a new screen that can follow the eating has to be added
 * there.
 */
#include "Games/GrowthEater/Testing/Gobbler.h"

#include "Engine/Scene/Scene.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterEdibleBlock.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerEngine.h"
#include "Shared/Testing/MetaPlay.h"

#include <fmt/format.h>

#include <optional>
#include <string>

namespace Corvalenta::GrowthEater
{
namespace
{
Vector3 WayToNearestBite(Vector3 here)
{
    std::optional<Vector3> way;
    for (const GrowthEaterEdibleBlock* block : FindAllInScenes<GrowthEaterEdibleBlock>(Search::Active))
    {
        const Vector3 toBlock = block->GetNode().Position() - here;
        if (block->IsEdible() && !block->IsEaten() && !block->IsRunner() &&
            (!way || glm::length(toBlock) < glm::length(*way)))
        {
            way = toBlock;
        }
    }
    // Drops the height before normalizing, so that a block high up doesn't shorten the step along
    // the ground.
    return Normalized(WithY(way.value_or(Vector3{0}), 0));
}
}

Gobbler::Gobbler(Player& player) : _player(player)
{
    Shared::DealWithMetaLayer(player);
}

void Gobbler::AwaitMenu(int stage)
{
    const std::string title = fmt::format("Stage {}", stage);
    _player.Await([&]
                  { return _player.IsShown(Start) && _player.TextOf("GrowthEaterLevelUiRoot/_levelText") == title; },
                  "the menu shows " + title, 20);
    _player.Advance(1);
}

bool Gobbler::IsEatingOver() const
{
    return _player.IsShown(NoMoreTime) || _player.IsShown(NoGift) || _player.IsShown(Fire) || _player.IsShown(Continue);
}

void Gobbler::Eat(double limit)
{
    constexpr double Glance = 0.1; // seconds from one look around to the next
    constexpr double Detour = 0.6; // seconds
    const Ref<GrowthEaterPlayerEngine> eater = FindInScenes<GrowthEaterPlayerEngine>(Search::Active);
    // HasMovedSinceLoad is also false before the first step, so the loop may end by it only after
    // it has been true once.
    bool hasMoved = false;
    Vector3 before{0};
    double asideUntil = 0;
    // The game resets `HasMovedSinceLoad` when the eating is over.
    for (double time = 0; time < limit && !IsEatingOver() && (!hasMoved || eater->HasMovedSinceLoad); time += Glance)
    {
        hasMoved = eater->HasMovedSinceLoad;
        const Vector3 here = eater->PlayerVisual().GetNode().Position();
        Vector3 direction = WayToNearestBite(here);
        // If something too heavy to push stands in the way, the player walks around it.
        if (hasMoved && glm::distance(here, before) < 0.02f)
        {
            // Lasts for about six looks, and longer if the player is still stuck during them.
            asideUntil = time + Detour;
        }
        before = here;
        if (time < asideUntil)
        {
            // A quarter turn on the ground: the direction (1, 0, 0) becomes (0, 0, -1).
            direction = {direction.z, 0, -direction.x};
        }
        // The offer of more time blocks input some frames before it is visible.
        if (Spot::TouchArea().Look().Obstacle.empty())
        {
            _player.Steer(direction.x, direction.z);
        }
        // Returns early when the eating ends, so no steering reaches the next screen for a full
        // glance.
        _player.AdvanceUntil([this] { return IsEatingOver(); }, Glance);
    }
    // Otherwise the finger would keep steering after this call.
    _player.Steer(0, 0);
}

bool Gobbler::Fight()
{
    // Offers and the fight can follow one another, so each pass handles what is visible and looks
    // again.
    while (!_player.IsShown(Continue))
    {
        _player.Await([this] { return IsEatingOver(); }, "the level ends", 60);
        if (_player.IsShown(Fire))
        {
            _player.HoldUntil([this] { return !_player.IsShown(Fire); }, Fire, 20);
            _player.AwaitShown(Continue);
        }
        for (const char* decline : {NoMoreTime, NoGift})
        {
            if (_player.IsShown(decline))
            {
                _player.Tap(decline);
                // Without this wait the next pass could tap an offer that is just closing.
                _player.Await([&] { return !_player.IsShown(decline); }, "the offer has gone");
            }
        }
    }
    _player.Advance(2.5); // until the screen has counted the reward and shown everything
    return _player.IsShown("GrowthEaterLevelCompleteUiRoot/_wonBanner");
}

bool Gobbler::Play()
{
    _player.Tap(Start);
    Eat();
    return Fight();
}
}
