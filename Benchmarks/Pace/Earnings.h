#pragma once

#include <map>
#include <string>

namespace Corvalenta::Application
{
class IMissionConfig;
}

namespace Corvalenta::Benchmarks
{
// What a game itself gives in a minute of play. None gives gems or tokens, but for the free ones of its tutorial.
struct Earnings
{
    double Coins = 0;
    double Chests = 0;
    // By the missions' types; times in seconds.
    std::map<std::string, double> Progress;

    double ProgressOf(const std::string& type) const { return Progress.contains(type) ? Progress.at(type) : 0; }
    double Stars() const { return ProgressOf("gain-stars"); }
};

// The progress that completes the mission, in the unit of `Earnings::Progress`.
double GoalOf(const Application::IMissionConfig& mission);

// Plays the game for half an hour after its play-through.
Earnings MeasureEarnings(const std::string& game);
}
