#pragma once

#include "Engine/Math/Color.h"

#include <string_view>

// Colors that go well together. Templates and texts refer to them by name: "color": "Primary".
namespace Corvalenta::Palette
{
inline constexpr Color Ink{0.184f, 0.157f, 0.341f};          // text on light ground
inline constexpr Color InkSoft{0.463f, 0.435f, 0.616f};      // what matters less
inline constexpr Color Paper{1.0f, 0.984f, 0.957f};          // panels
inline constexpr Color PaperDim{0.937f, 0.910f, 0.957f};     // wells and rows on a panel
inline constexpr Color Line{0.863f, 0.824f, 0.910f};         // faint marks on a panel
inline constexpr Color Night{0.231f, 0.196f, 0.455f};        // bars and panels that carry white text
inline constexpr Color Cover{0.090f, 0.071f, 0.212f, 0.72f}; // darkens the screen behind a popup

inline constexpr Color Primary{0.306f, 0.784f, 0.384f};   // go, buy, yes
inline constexpr Color Secondary{0.286f, 0.604f, 0.965f}; // everything else that can be pressed
inline constexpr Color Accent{1.0f, 0.706f, 0.157f};      // rewards, what is new
inline constexpr Color Premium{0.620f, 0.388f, 0.949f};   // gems, and what they buy
inline constexpr Color Danger{0.961f, 0.353f, 0.420f};    // close, no, warnings
inline constexpr Color Muted{0.702f, 0.678f, 0.784f};     // what is off, locked or empty

// The world.
inline constexpr Color Grass{0.608f, 0.827f, 0.416f};
inline constexpr Color Leaf{0.341f, 0.722f, 0.408f};
inline constexpr Color Pine{0.224f, 0.580f, 0.451f};
inline constexpr Color Sand{0.957f, 0.867f, 0.655f};
inline constexpr Color Soil{0.714f, 0.541f, 0.420f};
inline constexpr Color Bark{0.561f, 0.392f, 0.322f};
inline constexpr Color Wood{0.847f, 0.639f, 0.427f};
inline constexpr Color Stone{0.722f, 0.737f, 0.792f};
inline constexpr Color Steel{0.447f, 0.490f, 0.588f};
inline constexpr Color Gold{1.0f, 0.780f, 0.240f};
inline constexpr Color Brick{0.945f, 0.463f, 0.396f};
inline constexpr Color Plaster{1.0f, 0.961f, 0.898f};
inline constexpr Color Glass{0.608f, 0.863f, 0.961f};
inline constexpr Color Water{0.298f, 0.706f, 0.906f};
inline constexpr Color Snow{0.945f, 0.973f, 1.0f};
inline constexpr Color Skin{1.0f, 0.816f, 0.682f};
}

namespace Corvalenta
{
// A color of the palette, "White", "Black" or "Clear".
std::optional<Color> FindColor(std::string_view name);

// A darker tone of a color, for edges and lower ends.
Color Darker(Color color, float share);
Color Lighter(Color color, float share);
}
