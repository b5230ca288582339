#pragma once

#include "Application/Scripts/GameLeaderboards/GameLeaderboardEntry.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Application
{
struct AvatarIcon;

// One row of the leaderboard. If there is no icon for the avatar, or no flag for the country, the row keeps the picture
// of its template.
class GameLeaderboardEntryVisualsUI final : public Component
{
public:
    struct Icon
    {
        std::string Id;
        Template<Node> Sprite;

        void Fields(FieldVisitor& visit);
    };

    void Fields(FieldVisitor& visit) override;
    void Setup(const GameLeaderboardEntry& entry, const Template<Node>& icon);

private:
    Ref<Text> _rankLabel;
    Ref<Text> _playerNameLabel;
    Ref<Text> _scoreLabel;
    Ref<Node> _playerBackground;
    Ref<Node> _opponentBackground;
    Ref<Node> _onlineStatusOn;
    Ref<Node> _onlineStatusOff;
    Ref<Node> _avatarImage;
    Ref<Node> _countryFlagImage;
    std::vector<Icon> _countryFlags;
};

// Shown between two rows if there are ranks between them that are not shown.
class GameLeaderboardSeparatorUI final : public Component
{
};

// The leaderboard on the page that describes a game.
class GameLeaderboardGameSelectionFeatureUI final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(std::vector<GameLeaderboardEntry> entries, const std::vector<AvatarIcon>& icons);

private:
    Template<GameLeaderboardEntryVisualsUI> _entryPrefab;
    Template<GameLeaderboardSeparatorUI> _separatorPrefab;
    Ref<Node> _entriesContainer;
};
}
