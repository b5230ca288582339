/*
 * Describes the game to the application: its id, the name and short code it goes by, and the
 * services it installs.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::RozIderuvu
{
class RozIderuvuContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Canyon Axes"; }
    std::string ShortCode() const override { return "tc"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
