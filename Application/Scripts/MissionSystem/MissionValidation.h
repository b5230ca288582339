#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/ISaveStateProvider.h"
#include "Engine/Fields/Polymorphic.h"

#include <optional>
#include <stdexcept>

namespace Corvalenta::Application
{
class IMissionConfig;

// Decides whether a mission may be offered. Lists name it by its class: `{ "type": "HasPlayedThisGameValidation" }`.
class MissionValidationConfig : public Polymorphic
{
public:
    void Fields(FieldVisitor& visit) override {}

    // `missionGame` is the game whose list holds the mission, if any.
    virtual bool Validate(const std::optional<GameId>& missionGame, ISaveStateProvider& saveState) const = 0;
};

// Base of validations that look at the record of one game. They throw if a mission of another game uses them.
template <class TSaveState>
class GameMissionValidationConfig : public MissionValidationConfig
{
public:
    bool Validate(const std::optional<GameId>& missionGame, ISaveStateProvider& saveState) const final
    {
        const TSaveState* const record =
            missionGame ? saveState.GetCurrentStateAsOption<TSaveState>(*missionGame) : nullptr;
        if (missionGame && !record)
        {
            throw std::runtime_error{"A mission of '" + missionGame->ToString() + "' has another game's validation."};
        }
        return ValidateRecord(record);
    }

protected:
    // `record` is null for a mission that belongs to no game.
    virtual bool ValidateRecord(const TSaveState* record) const = 0;
};

// Allows a mission only if the player has played its game before.
class HasPlayedThisGameValidation final : public MissionValidationConfig
{
public:
    bool Validate(const std::optional<GameId>& missionGame, ISaveStateProvider& saveState) const override;
};

// Asks the mission's validations in order, until one says no.
bool IsValidMission(const IMissionConfig& mission, const std::optional<GameId>& missionGame,
                    ISaveStateProvider& saveState);
}
