/*
 * Keeps the current mission in memory, in the saved state and in the published property in step.
 * `Setup` restores the saved mission or rolls one. A roll first tries the preset missions and then
 * a random draw, and each roll also records new previews. A paid reroll goes through
 * `LoadRerollChoice`, which does all the waiting, and then `Reroll`, which runs without a wait.
 */
#include "Application/Scripts/MissionSystem/MissionRoller.h"

#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/MissionCatalog.h"
#include "Application/Scripts/MissionSystem/MissionDraws.h"
#include "Application/Scripts/MissionSystem/MissionState.h"
#include "Application/Scripts/MissionSystem/MissionSystemAnalyticsController.h"
#include "Application/Scripts/MissionSystem/MissionSystemCommands.h"
#include "Application/Scripts/MissionSystem/MissionSystemConfig.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"

#include <algorithm>
#include <ranges>

namespace Corvalenta::Application
{
MissionRoller::MissionRoller(IAddressableResourcesProvider<MissionSystemConfig>& configProvider,
                             MissionCatalog& catalog, ISaveStateController& saveState,
                             MissionSystemAnalyticsController& analytics, Random& random)
    : _configProvider(configProvider), _catalog(catalog), _saveState(saveState), _analytics(analytics), _random(random)
{
}

// Looks the record up in the current state on each call, so callers fetch it again after a wait or
// a change.
const MissionSystemSaveState& MissionRoller::Record() const
{
    return *_saveState.GetCurrentState().MissionSystemSaveState;
}

Task<> MissionRoller::Setup(CancellationToken ct)
{
    _config = co_await _configProvider.Get(ct);
    if (_saveState.GetCurrentState().MissionSystemSaveState.Exists())
    {
        // Needs no configuration: a saved mission goes on even if none could be loaded.
        co_await Restore(ct);
    }
    if (_config)
    {
        _config->LogFaults();
        if (!_config->GetFirstPresetMission())
        {
            // Without a first preset there is nothing to go through, so later rolls skip the
            // presets.
            _saveState.ModifyState(MarkPresetMissionsFinishedSaveStateCommand{});
        }
    }
    // A mission whose reward has been paid is restored too, because it tells which preset mission comes next.
    if (!_current || Record().HasClaimedCurrentMissionReward)
    {
        co_await RollNewMission("setup", ct);
    }
}

Task<> MissionRoller::Restore(CancellationToken ct)
{
    const std::vector<MissionConfigId> ids{Record().CurrentMissionConfigId()};
    const MissionCandidates saved = co_await _catalog.Find(ids, ct);
    if (saved.empty())
    {
        // Leaves `_current` null, which makes `Setup` roll a new mission.
        co_return;
    }
    const MissionSystemSaveState& record = Record();
    auto mission = std::make_shared<MissionState>(saved.front().Id, *saved.front().Config, record.IntValue,
                                                  record.FloatValue, record.TimeSpanValue);
    // A finished mission still has to pay its reward, even if it may not be offered any more.
    if (mission->IsComplete() || _catalog.IsValid(saved.front()))
    {
        // Not `MakeCurrent`, because a restored mission must not be recorded as new or reported as
        // rolled.
        SetCurrent(std::move(mission));
    }
}

Task<MissionCandidates> MissionRoller::GetPreviews(CancellationToken ct)
{
    return _catalog.Find(Record().OtherRolledMissionIds(), std::move(ct));
}

Task<> MissionRoller::RollNewMission(Utils::BreadCrumb source, CancellationToken ct)
{
    RollFrom(co_await _catalog.GetAvailable(ct), source);
}

void MissionRoller::RollFrom(const MissionCandidates& available, const Utils::BreadCrumb& source)
{
    // A preset that was taken has recorded its own previews, so nothing more is drawn here.
    if (!_config || (!Record().HasCompletedAllPresetMissions && TryTakePreset(available, source)))
    {
        return;
    }
    // If nothing can be drawn, the current mission stays as it is.
    if (const MissionCandidates drawn = Draw(available, 1); !drawn.empty())
    {
        MakeCurrent(drawn.front(), source);
    }
    // These previews are not drawn by chance, but are those after the first one available: lists begin with their easy
    // missions.
    auto next = available | std::views::drop(1) | std::views::take(std::max(_config->OtherRolledMissions(), 0));
    // With five missions available and two previews wanted, these are the second and the third,
    // even if the draw above took one of them.
    RecordPreviews({next.begin(), next.end()});
}

bool MissionRoller::TryTakePreset(const MissionCandidates& available, const Utils::BreadCrumb& source)
{
    const IMissionConfig* const preset =
        _current ? _config->GetNextPresetMission(_current->Config()) : _config->GetFirstPresetMission();
    // A preset is matched by its type, not by its id, and only among missions that ignore the
    // weights of the games. The first match in the order of `available` wins.
    const auto found = std::ranges::find_if(
        available, [&](const MissionCandidate& mission)
        { return preset && mission.Config->IgnoreGameWeightDuringRoll() && mission.Config->Type() == preset->Type(); });
    if (found == available.end())
    {
        // Once the player has a mission, a missing successor ends the presets for good. Without a
        // mission they stay open, and a later roll tries the first preset again.
        if (_current)
        {
            _saveState.ModifyState(MarkPresetMissionsFinishedSaveStateCommand{});
        }
        return false;
    }
    // Must come before the previews, which are chosen to differ from the current mission.
    MakeCurrent(*found, source);
    RollPreviews(available);
    return true;
}

Task<MissionRoller::RerollChoice> MissionRoller::LoadRerollChoice(CancellationToken ct)
{
    RerollChoice choice;
    if (_config)
    {
        // After a claim, the current mission may be among its own previews. Nobody pays to begin it anew.
        const auto isCurrent = [this](const MissionCandidate& mission)
        { return _current && mission.Id == _current->ConfigId(); };
        choice.Previews = co_await GetPreviews(ct);
        std::erase_if(choice.Previews, isCurrent);
        choice.Available = co_await _catalog.GetAvailable(ct);
        // With previews, `Available` only supplies the next previews, and `RollPreviews` filters
        // those itself. Without them, the new mission is drawn from `Available`, so the current
        // one has to go.
        if (choice.Previews.empty())
        {
            std::erase_if(choice.Available, isCurrent);
        }
    }
    co_return choice;
}

void MissionRoller::Reroll(const RerollChoice& choice)
{
    // If the fallback then finds nothing to draw, the player is left without a mission.
    SetCurrent(nullptr);
    if (choice.Previews.empty())
    {
        RollFrom(choice.Available, {"forced_reroll", "fallback"});
        return;
    }
    // Each preview has the same chance; stars play no part here. `choice` holds previews only if
    // there is a configuration, which `RollPreviews` relies on.
    MakeCurrent(DrawAnyMission(choice.Previews, _random), "forced_reroll");
    RollPreviews(choice.Available);
}

void MissionRoller::MakeCurrent(const MissionCandidate& mission, const Utils::BreadCrumb& source)
{
    // The property, the saved record and the analytics all get this same object.
    const auto state = std::make_shared<MissionState>(mission.Id, *mission.Config);
    SetCurrent(state);
    _saveState.ModifyState(RecordCurrentMissionSaveStateCommand{.Mission = state, .IsNewMission = true});
    _analytics.SendMissionRolled(*state, source);
}

void MissionRoller::SetCurrent(std::shared_ptr<MissionState> mission)
{
    // Set before the property, so that whoever reacts to the property already finds the same
    // mission in `Current`.
    _current = std::move(mission);
    _currentMission = _current;
}

void MissionRoller::RollPreviews(MissionCandidates available)
{
    // Requires a current mission. If that one counts "complete-levels", no preview does.
    std::erase_if(
        available, [this](const MissionCandidate& mission)
        { return mission.Id == _current->ConfigId() || mission.Config->Type() == _current->Config().Type(); });
    RecordPreviews(Draw(available, _config->OtherRolledMissions()));
}

void MissionRoller::RecordPreviews(const MissionCandidates& previews)
{
    auto ids = previews | std::views::transform(&MissionCandidate::Id);
    _saveState.ModifyState(RecordOtherRolledMissionsSaveStateCommand{{ids.begin(), ids.end()}});
}

// Requires a configuration, so callers must have checked `_config` or hold a choice that was
// loaded with one.
MissionCandidates MissionRoller::Draw(const MissionCandidates& candidates, int count) const
{
    return DrawMissions(candidates, count, *_config, *_saveState.GetCurrentState().MissionRoadSaveState, _random);
}
}
