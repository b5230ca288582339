#pragma once

namespace Corvalenta::RiviRuzozu
{
// What keeps the player from bringing people home although he sees nothing in his way.
enum class Hindrance
{
    None,
    RaftIsFull,
    MustArriveAgain, // he lies at the island with everybody, but came in a battle or before the last was aboard
};
}
