/*
 * Connects the buttons of the game's cheats page to changes of the saved state and to restarts of
 * the running level. Changes to the record are small command structs. Most handlers apply one,
 * request a restart and then refill the input fields from the record, while the speed boost hands
 * its command to the boost token controller instead. A developer key restarts the level without
 * the page.
 */
#include "Games/RaraDuvavad/Scripts/Cheats/RaraDuvavadCheats.h"

#include "Application/Scripts/BoostTokens/IBoostTokensController.h"
#include "Application/Scripts/Cheats/ICheatsController.h"
#include "Application/Scripts/Cheats/TypedNumber.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Scripts/Time/ITimeController.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Scene/ComponentType.h"
#include "Engine/Services/Container.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/InputField.h"
#include "Games/RaraDuvavad/Scripts/Level/ILevelController.h"
#include "Games/RaraDuvavad/Scripts/Level/LevelRunController.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadCommands.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"
#include "Utils/DeveloperKeys.h"
#include "Utils/Values/BreadCrumb.h"

#include <algorithm>
#include <optional>
#include <string>

namespace Corvalenta::RaraDuvavad
{
using namespace Application;

namespace
{
// Clears only the progress inside the current level. Coins, upgrades and the number of completed
// levels stay as they are.
struct ResetLevelCommand
{
    void Execute(RaraDuvavadSaveState& record) const
    {
        record.Trees.Reset();
        record.CollectedLogsTreeTypeIndexes.Reset();
        record.CurrentLevelSoldLogs = 0;
    }
};

// Overwrites four values of the record with what was typed and leaves the rest alone. `Level` is
// stored as the number of completed levels, which is also what the page shows in that field.
struct ApplyValuesCommand
{
    int Coins = 0;
    int Strength = 0;
    int Capacity = 0;
    int Level = 0;

    void Execute(RaraDuvavadSaveState& record) const
    {
        record.CoinsAmount = Coins;
        record.StrengthLevelIndex = Strength;
        record.CapacityLevelIndex = Capacity;
        record.CompletedLevelCount = Level;
    }
};

struct SpeedBoostCommand
{
    TimeSpan Duration;
    // Passed in by the creator, so that `Execute` depends only on the command and the record.
    DateTime UtcNow;

    void Execute(RaraDuvavadSaveState& record) const
    {
        // A boost that is still running is extended, and one that has ended starts afresh from
        // now. With 20 seconds left, adding 30 gives 50; with an end date in the past, it gives
        // 30.
        record.SpeedUpEndDate = std::max(UtcNow, record.SpeedUpEndDate) + Duration;
    }
};

bool ReadCount(const InputField& field, int& count)
{
    // Text that is no number becomes -1, so it fails the same test as a negative number. Zero
    // passes. `count` is overwritten even on failure, so callers must look at the result first.
    count = Application::TypedNumber(field.Value()).value_or(-1);
    return count >= 0;
}

// Reads all fields of the page. Empty unless each of them holds a count.
std::optional<ApplyValuesCommand> ReadValues(const RaraDuvavadCheatsPageUI& page)
{
    ApplyValuesCommand values;
    // Reading stops at the first bad field, which leaves the later values at 0. That half-filled
    // command is dropped below, never applied.
    const bool isRead =
        ReadCount(*page.CoinsAmount, values.Coins) && ReadCount(*page.StrengthLevelIndex, values.Strength) &&
        ReadCount(*page.CapacityLevelIndex, values.Capacity) && ReadCount(*page.CurrentLevelIndex, values.Level);
    return isRead ? std::optional(values) : std::nullopt;
}
}

COMPONENT(RaraDuvavadCheatsPageUI, CheatsPageUI, CurrentLevelIndex, CoinsAmount, StrengthLevelIndex, CapacityLevelIndex,
          ResetLevelButton, SkipLevelButton, ApplyValuesButton, ResetProgressButton, SpeedBoostButton,
          BoostTokenTutorialButton)

void RaraDuvavadCheatsController::Initialize()
{
    GameCheatsPageController::Initialize();
    Start(*this,
          [this](CancellationToken) -> Task<>
          {
              // Polls once per frame, and the first check comes before the first wait.
              for (;; co_await NextFrame())
              {
                  if (Utils::DeveloperPressed(Key::C))
                  {
                      _levelRun.RequestRestart();
                  }
              }
          });
}

void RaraDuvavadCheatsController::Setup(RaraDuvavadCheatsPageUI& page)
{
    UpdateInputFields(page);
    // The command goes first, so that the fields are refilled from the changed record. The
    // handlers below copy this local lambda, because they run long after `Setup` has returned. It
    // holds the page by reference, so the page must still exist whenever a button is clicked.
    const auto endLevelAfter = [this, &page](const SaveStateCommand& command)
    {
        _saveState.ModifyState(command);
        EndLevel(page);
    };
    page.ResetLevelButton->Clicked.Subscribe(this, [=] { endLevelAfter(ResetLevelCommand{}); });
    page.SkipLevelButton->Clicked.Subscribe(
        this,
        [=, this]
        {
            // Both questions are asked at the click, not in `Setup`, and before the command is
            // applied, so the answers describe the level that is being skipped.
            endLevelAfter(CompleteRaraDuvavadLevelCommand{_level.IsCurrentLevelLastInSeason(),
                                                          _level.IsCurrentLevelLastBeforeReferenceStrengthUpdate()});
        });
    page.ApplyValuesButton->Clicked.Subscribe(this,
                                              [=, &page]
                                              {
                                                  // If a single field is not a valid count, the click
                                                  // does nothing: no value is stored and the level
                                                  // goes on.
                                                  if (const auto values = ReadValues(page))
                                                  {
                                                      endLevelAfter(*values);
                                                  }
                                              });
    // Despite its name, this button only ends the running level.
    page.ResetProgressButton->Clicked.Subscribe(this, [this, &page] { EndLevel(page); });
    page.SpeedBoostButton->Clicked.Subscribe(
        this,
        [this]
        {
            // The command travels with the request for one token instead of being applied here.
            // Its time is read at the click, which the extension of a running boost relies on.
            _tokens
                .TryUseTokens(1, {SpeedBoostCommand{TimeSpan::FromSeconds(30), _time.UtcNow()}},
                              "wc_cheats_speed_boost", /*isForcedUsage=*/false, DestructionToken())
                .Forget();
        });
    page.BoostTokenTutorialButton->Clicked.Subscribe(
        this, [this] { _tokens.TryProvideFreeTutorialTokens(DestructionToken()).Forget(); });
}

void RaraDuvavadCheatsController::EndLevel(RaraDuvavadCheatsPageUI& page)
{
    // Also refills the fields, so anything typed but not applied is replaced by the saved values.
    _levelRun.RequestRestart();
    UpdateInputFields(page);
}

void RaraDuvavadCheatsController::UpdateInputFields(RaraDuvavadCheatsPageUI& page)
{
    // Mirrors the mapping in `ApplyValuesCommand`. The two must change together, or applying an
    // untouched page would alter the record.
    const RaraDuvavadSaveState& record = GetRaraDuvavadSaveState(_saveState);
    page.CurrentLevelIndex->Set(std::to_string(record.CompletedLevelCount));
    page.CoinsAmount->Set(std::to_string(record.CoinsAmount));
    page.StrengthLevelIndex->Set(std::to_string(record.StrengthLevelIndex));
    page.CapacityLevelIndex->Set(std::to_string(record.CapacityLevelIndex));
}

void RaraDuvavadCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<RaraDuvavadCheatsController>();
}
}
