#include "Games/GrowthEater/Scripts/GrowthEaterSession.h"

#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterCommands.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>
#include <memory>
#include <string_view>

namespace Corvalenta::GrowthEater
{
using namespace Application;

GrowthEaterSession::GrowthEaterSession(ISaveStateController& saveState, ISoundsController& sounds,
                                       IHapticsController& haptics)
    : _saveState(saveState),
      _sounds(sounds),
      _haptics(haptics),
      _record(saveState.GetCurrentState<GrowthEaterSaveState>(GAME_ID))
{
}

void GrowthEaterSession::BeginLevel(const GrowthEaterConfig& config, const SoundsConfig* sounds)
{
    _saveState.ModifyState(GrowthEaterSkinMigrationCommand{config}, SerializationTime::Instant);
    _config = &config;
    _soundsConfig = sounds;
    _levelConfig = &config.GetLevelConfig(_record.Level);
    _state = std::make_unique<GrowthEaterLevelState>(*_levelConfig);
    _state->SelectedSkinId = _record.SelectedSkinId;
}

void GrowthEaterSession::Apply(const SaveStateCommand& command)
{
    _saveState.ModifyState(command);
    ShowCoins();
}

void GrowthEaterSession::ShowCoins()
{
    // Notifies even if the amount is unchanged. The menu then refreshes its prices, which a command may have made free.
    _state->VisiblePlayerCoins.SetAndNotify(_record.Coins);
}

bool GrowthEaterSession::IsStatMaxLevel(UpgradeType type) const
{
    const int level = _record.GetStatLevel(type);
    return level >= _levelConfig->GetStatCap(type) || !_config->GetUpgradeCost(type, level);
}

int GrowthEaterSession::GetUpgradeCost(UpgradeType type) const
{
    const bool isFree =
        _record.IsFreeTutorialAttempt() && _record.HasFreeUpgradeLeft(type) && !_levelConfig->DisableUpgrades;
    return isFree ? 0 : _config->GetUpgradeCost(type, _record.GetStatLevel(type)).value_or(0);
}

const GrowthEaterSkinConfig* GrowthEaterSession::FindSkin(std::string_view id) const
{
    const auto skins = _config->Skins();
    const auto found = std::ranges::find(skins, id, &GrowthEaterSkinConfig::ID);
    return found == skins.end() ? nullptr : *found;
}

int GrowthEaterSession::GetSkinLevel(std::string_view id) const
{
    const GrowthEaterSkinState* const skin = _record.FindSkinState(id);
    return skin ? skin->Level : 0;
}

float GrowthEaterSession::PlayerSize() const
{
    // A damaged record may hold a level so high that its size would overflow. From level 16 on the player would fall
    // through the ground.
    constexpr int HighestLevel = 15;
    const int level = Utils::AddSaturated(_state->PlayerSizeLevel.Get(), _state->SizeBonus.Get());
    return _levelConfig->GetPlayerSize(std::min(level, HighestLevel));
}

float GrowthEaterSession::ExperienceFor(float itemSize) const
{
    return GetExperienceForItem(*_config, *_levelConfig, _state->PlayerExpLevel.Get(), _state->PlayerSizeLevel.Get(),
                                _state->SizeBonus.Get(), itemSize);
}

void GrowthEaterSession::PlaySound(Asset<AudioClip> SoundsConfig::* clip) const
{
    if (_soundsConfig)
    {
        // Each source plays only one sound at a time, and the eater often grows in the moment of a bite.
        using enum ISoundsController::Source;
        constexpr float pitch = 1, volume = 1;
        _sounds.Play(_soundsConfig->*clip, pitch, volume, clip == &SoundsConfig::GrowingSound ? FX2 : FX1);
    }
}
}
