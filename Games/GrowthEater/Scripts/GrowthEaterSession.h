#pragma once

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Engine/Services/Service.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"
#include "Games/GrowthEater/Scripts/Config/SoundsConfig.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelState.h"
#include "Games/GrowthEater/Scripts/SaveState/GrowthEaterSaveState.h"

#include <memory>
#include <string_view>

namespace Corvalenta::GrowthEater
{
// What all parts of the game refer to: the saved record, and the configuration and state of the current level.
// Everything but the record exists only after the first call of `BeginLevel`.
class GrowthEaterSession final : public Service
{
public:
    GrowthEaterSession(Application::ISaveStateController& saveState, Application::ISoundsController& sounds,
                       Application::IHapticsController& haptics);

    // Starts the level that the record names. If `sounds` is null, the game is silent.
    void BeginLevel(const GrowthEaterConfig& config, const SoundsConfig* sounds);

    const GrowthEaterSaveState& Record() const { return _record; }
    const GrowthEaterConfig& Config() const { return *_config; }
    // The configuration of the level on the screen, even after a win has moved the record on to the next one.
    const GrowthEaterLevelConfig& LevelConfig() const { return *_levelConfig; }
    GrowthEaterLevelState& State() const { return *_state; }

    // Changes the record, and updates the displayed coins.
    void Apply(const Application::SaveStateCommand& command);
    void ShowCoins();

    bool IsStatMaxLevel(UpgradeType type) const;
    // 0 if the upgrade is free, and also if there is none.
    int GetUpgradeCost(UpgradeType type) const;
    // Null if the id is unknown.
    const GrowthEaterSkinConfig* FindSkin(std::string_view id) const;
    // 0 if the skin is locked.
    int GetSkinLevel(std::string_view id) const;
    // The eater's size, with the size boost.
    float PlayerSize() const;
    float ExperienceFor(float itemSize) const;

    void PlaySound(Asset<AudioClip> SoundsConfig::* clip) const;
    void PlayLightHapticsFeedback() { _haptics.LightFeedback(); }

private:
    Application::ISaveStateController& _saveState;
    Application::ISoundsController& _sounds;
    Application::IHapticsController& _haptics;
    const GrowthEaterSaveState& _record;

    const GrowthEaterConfig* _config = nullptr;
    const GrowthEaterLevelConfig* _levelConfig = nullptr;
    const SoundsConfig* _soundsConfig = nullptr;
    std::unique_ptr<GrowthEaterLevelState> _state;
};
}
