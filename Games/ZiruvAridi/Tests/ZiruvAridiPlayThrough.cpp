/*
 * Plays the game as a player would, through four rides: a win with both rewarded ads, a flight, a
 * crash and a hunt. All but the crash add to one shared count of moments, which the checks between
 * the rides read. The order matters, because a finished race moves the record on to the next
 * track, and the crash counts on the bend of the track that it meets.
 */
#include "Engine/Testing/PlayThrough.h"
#include "Games/ZiruvAridi/Scripts/Race/ZiruvAridiEngine.h"
#include "Games/ZiruvAridi/Testing/Rider.h"
#include "Shared/Testing/MetaPlay.h"

#include <map>

using namespace Corvalenta;
using ZiruvAridi::Rider;
using ZiruvAridi::SliderMoment;

namespace
{
using Moments = std::map<SliderMoment, int>;

constexpr double AtOnce = 0; // the limit for what must be true already

// Counting lasts as long as the caller keeps the returned subscription, and the map has to outlive
// it, as it is held by reference. Counts add up over several races.
Subscription StartAndCount(Rider& rider, Moments& moments)
{
    rider.StartRace();
    return Rider::Me().Happened().Subscribe([&moments](SliderMoment moment) { ++moments[moment]; });
}

void WinWithABoostAndDoubleTheStars(Player& player, Rider& rider, Moments& moments)
{
    const Subscription counting = StartAndCount(rider, moments);
    rider.Ride([] { return Rider::Me().CurrentRaceProgress() > 0.65; }, {.Hunts = true});
    player.Lift();
    Shared::WatchRewardedAd(player, Rider::BoostButton);
    // Well above the 31 units per second that a racer makes on the center line without a boost.
    player.Await([] { return Rider::Me().Speed().Get() > 45; }, "the boost works", 4);
    rider.Ride();
    rider.AwaitResults();
    Shared::WatchRewardedAd(player, Rider::DoubleStars);
}

void FlyFromAJumpPadAndLand(Player& player, Rider& rider, Moments& moments)
{
    const Subscription counting = StartAndCount(rider, moments);
    rider.Ride([&] { return player.IsShown(Rider::GliderTimer); }, {.TakesJumpPads = true});
    // A moment that has not happened yet reads as 0, because the map adds missing entries with
    // that value.
    player.Await([&] { return moments[SliderMoment::JumpPad] > 0 && moments[SliderMoment::Land] > 0; },
                 "he has flown and landed");
    rider.Ride();
    rider.ContinueFromResults();
}

void LeaveAtABendAndCrash(Player& player, Rider& rider)
{
    rider.StartRace();
    // The zigzag's first bend goes to the left.
    rider.Ride([] { return Rider::DistanceOf(Rider::Me()) > 100; });
    // The racer may happen to come down on the slide again.
    for (int tries = 0; tries < 3 && Rider::Me().IsSliding(); ++tries)
    {
        rider.SwingOverLip(Rider::Right);
        player.Slide(0.9f, 0.5);
        player.Lift();
        player.Await([&] { return Rider::Me().IsSliding() || player.IsShown(Rider::TryAgain); }, "he is down", 15);
    }
    player.AwaitShown(Rider::TryAgain, 5);
    player.Advance(1.5);
    player.Tap(Rider::TryAgain);
    rider.AwaitStartScreen();
}

// Mostly a rival is out since the first race. With few frames a second his swipes often miss.
void HuntUntilARivalIsOut(Player& player, Rider& rider, Moments& moments)
{
    const auto isOneOut = [&] { return moments[SliderMoment::KnockOut] > 0; };
    // A knock-out from an earlier ride counts too; then no race is run here, and the check below
    // passes at once.
    for (int race = 0; race < 4 && !isOneOut(); ++race)
    {
        const Subscription counting = StartAndCount(rider, moments);
        rider.Ride(isOneOut, {.Hunts = true});
        rider.Ride();
        rider.ContinueFromResults();
    }
    player.Await(isOneOut, "he has knocked a rival out", AtOnce);
}
}

PLAY_THROUGH("ZiruvAridi")
{
    Rider rider{player};
    Moments moments;
    WinWithABoostAndDoubleTheStars(player, rider, moments);
    player.Await([&] { return moments[SliderMoment::Star] > 0; }, "he has collected a star", AtOnce);
    // The boost itself counts as one speed-up, so it takes a second one to prove that a pad was
    // hit.
    player.Await([&] { return moments[SliderMoment::SpeedUp] > 1; }, "a pad has sped him up, besides the boost",
                 AtOnce);
    FlyFromAJumpPadAndLand(player, rider, moments);
    LeaveAtABendAndCrash(player, rider);
    HuntUntilARivalIsOut(player, rider, moments);
}
