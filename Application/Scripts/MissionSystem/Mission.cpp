/*
 * Turns a mission id into text, treating an empty game id like none.
 */
#include "Application/Scripts/MissionSystem/Mission.h"

namespace Corvalenta::Application
{
std::string MissionConfigId::ToString() const
{
    const std::string game = Game ? Game->ToString() : std::string{};
    return (game.empty() ? NoGame : game) + "-" + std::to_string(MissionIndex);
}
}
