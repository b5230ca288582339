/*
 * Tells the application the game's id, name and short code, and fills the container with its
 * services.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameContext.h"

namespace Corvalenta::DodorEvovuv
{
class DodorEvovuvContext final : public Application::GameContext
{
public:
    void Fields(FieldVisitor& visit) override;

    const Application::GameId& GetGameId() const override;
    std::string DisplayName() const override { return "Cog Squad"; }
    /* The analytics events begin with the same letters, but spell them out, so a change here does
       not reach them. */
    std::string ShortCode() const override { return "mr"; }

private:
    void InstallContextBindings(Container& container) override;
};
}
