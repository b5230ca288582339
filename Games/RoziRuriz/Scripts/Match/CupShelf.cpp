/*
 * Counts the won matches and shows them as cups, a sign and a prize. The count lives in an engine
 * system and not in the shelf, so a shelf that is created later starts with the earlier wins.
 * CountWin changes only the count, and ReceiveCup must come after it, to refresh the shelf and let
 * the newest cup fly in.
 */
#include "Games/RoziRuriz/Scripts/Match/CupShelf.h"

#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr int Boards = 3;
constexpr int CupsPerBoard = 4;
constexpr float BoardDistance = 0.36f;
constexpr float CupDistance = 0.27f;
constexpr float FlightHeight = 0.8f;
constexpr double FlightSeconds = 1;

// Not saved: the cups are of ice, and melt when the program ends.
struct Wins final : EngineSystem
{
    int Matches = 0;
    bool HasWonFinale = false;
};

Wins& GetWins()
{
    return Engine::Current().Get<Wins>();
}
}

COMPONENT(CupShelf, Component, _cup, _sign, _finalePrize)

void CupShelf::OnCreated()
{
    for (int place = 0; place < Boards * CupsPerBoard; ++place)
    {
        const int board = place / CupsPerBoard;
        // Centres the row on the shelf: four cups stand at -1.5, -0.5, 0.5 and 1.5 times the
        // distance.
        const float column = static_cast<float>(place % CupsPerBoard) - static_cast<float>(CupsPerBoard - 1) / 2;
        Node& cup = _cup.Instantiate(GetNode());
        cup.SetLocalPosition({column * CupDistance, static_cast<float>(Boards - 1 - board) * BoardDistance, 0});
        _cups.emplace_back(cup);
    }
    ShowWins();
}

void CupShelf::CountWin(bool isFinale)
{
    ++GetWins().Matches;
    GetWins().HasWonFinale |= isFinale;
}

// Needs at least one counted win, because the cup's index is the number of matches minus one.
void CupShelf::ReceiveCup(Vector3 from)
{
    // Must be read before ShowWins, which may switch the prize on.
    const bool hadPrize = _finalePrize->IsSelfActive();
    ShowWins();
    if (!hadPrize && _finalePrize->IsSelfActive())
    {
        // The node is in the middle of the arena, so the prize comes flying from there.
        ScaleTo(*_finalePrize, 1, FlightSeconds).From(0);
    }
    // On a full shelf, the last cup is exchanged.
    Node& cup = *_cups[std::min(static_cast<std::size_t>(GetWins().Matches), _cups.size()) - 1];
    // Read before the cup is moved to the start of its flight, or its resting place would be lost.
    const Vector3 place = cup.LocalPosition();
    cup.SetPosition(from);
    LocalJumpTo(cup, place, FlightHeight, FlightSeconds);
    ScaleTo(cup, cup.LocalScale(), FlightSeconds).From(1);
}

void CupShelf::ShowWins()
{
    const int wins = GetWins().Matches;
    for (std::size_t place = 0; place < _cups.size(); ++place)
    {
        _cups[place]->SetActive(std::cmp_less(place, wins));
    }
    _sign->SetText(wins == 0 ? "Your ice cups" : fmt::format("Ice cups: {}", wins));
    _finalePrize->SetActive(GetWins().HasWonFinale);
}
}
