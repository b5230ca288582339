#pragma once

#include "Application/Scripts/GameLeaderboards/GameLeaderboardUI.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/UI/Text.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::RoziRuriz
{
class RoziRurizCharacter;

// The row of one rank on the scoreboard. It is empty until the fighter with that rank is known.
class RoziRurizLeaderboardEntryVisualsUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void InitalSetup(int ranking);
    // Without a `countryId`, a random flag is shown. If there is no picture for the country's flag, none is shown.
    void Setup(const RoziRurizCharacter& fighter, const std::optional<std::string>& countryId,
               const Template<Node>& icon);
    void PlayAppearAnimation();
    // Does nothing before `PlayAppearAnimation`.
    void PlayUpdateAnimation();

private:
    using Icon = Application::GameLeaderboardEntryVisualsUI::Icon;

    // The picture's model exists only while the row is shown.
    void PutOnHat();
    void ShowFlag(const std::optional<std::string>& countryId);

    Ref<Text> _rankLabel;
    Ref<Text> _playerNameLabel;
    Ref<Text> _starsLabel;
    Ref<Text> _killsLabel;
    Ref<Node> _playerBackground;
    Ref<Node> _opponentBackground;
    Ref<Node> _playerInfoContainer;
    Ref<Node> _waitingForResultsContainer;
    Ref<ClipPlayer> _animation;
    Ref<Node> _avatarImage;
    Ref<Node> _countryFlagImage;
    std::vector<Icon> _countryFlags;

    Ref<Node> _hat; // not yet on the picture's head
    bool _shown = false;
};
}
