#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta::RoziRuriz
{
// Stands on the jetty and holds a cup for each match that the player has won since the program started.
class CupShelf final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    // The player may have won cups before he left the game and came back.
    void OnCreated() override;

    // Counts a won match. Its cup is shown only when `ReceiveCup` is called, or when the game is opened again.
    static void CountWin(bool isFinale);
    // Lets the cup of the last win fly from there to its place.
    void ReceiveCup(Vector3 from);

private:
    void ShowWins();

    Template<Node> _cup;
    Ref<WorldText> _sign;
    Ref<Node> _finalePrize; // shown once the last arena has been won

    std::vector<Ref<Node>> _cups; // one for each place on the shelf
};
}
