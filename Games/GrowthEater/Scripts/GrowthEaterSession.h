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
// What all parts of the game look at: the record, and the configuration and state of the level that is being played.
// All but the record are there from the first `BeginLevel` on.
class GrowthEaterSession final : public Service
{
public:
    GrowthEaterSession(Application::ISaveStateController& saveState, Application::ISoundsController& sounds,
                       Application::IHapticsController& haptics);

    // Of the level that the record names. Without `sounds` the game is silent.
    void BeginLevel(const GrowthEaterConfig& config, const SoundsConfig* sounds);

    const GrowthEaterSaveState& Record() const { return _record; }
    const GrowthEaterConfig& Config() const { return *_config; }
    // Stays that of the level on the screen when a win has moved the record on.
    const GrowthEaterLevelConfig& LevelConfig() const { return *_levelConfig; }
    GrowthEaterLevelState& State() const { return *_state; }

    // Changes the record, and shows its coins.
    void Apply(const Application::SaveStateCommand& command);
    void ShowCoins();

    bool IsStatMaxLevel(UpgradeType type) const;
    // 0 for a free one, and where there is none.
    int GetUpgradeCost(UpgradeType type) const;
    // Null for an unknown id.
    const GrowthEaterSkinConfig* FindSkin(std::string_view id) const;
    // 0 is locked.
    int GetSkinLevel(std::string_view id) const;
    // With the boost.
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
