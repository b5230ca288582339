#pragma once

#include "Application/Scripts/CharacterVisuals/Customization/PlayerCharacterCustomizationUIHandle.h"
#include "Application/Scripts/CharacterVisuals/Customization/WardrobeButtons.h"

#include <map>

namespace Corvalenta::Application
{
// The panel of one tab: its tiles, and what the player has picked among them.
class WardrobeTab final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    WardrobeSelection Selection;

    void Setup(WardrobeShelf shelf);

    // The kind of what it offers; empty for the avatars.
    const std::string& SectionType() const { return _sectionType; }
    // What the screen says when the player takes the kind off.
    const std::string& EmptyText() const { return _emptyText; }
    // Where the player gets what he does not own.
    const std::string& OriginText() const { return _originText; }
    Button& TabButton() const { return _tabButton->GetButton(); }
    std::vector<WardrobeEntry> Entries() const { return _shelf.AllSorted(); }
    // Nothing for an id that is not listed.
    std::optional<WardrobeEntry> Previewed() const { return Find(Selection.Previewed); }

    bool IsOpen() const { return GetNode().IsSelfActive(); }
    void SetOpen(bool isOpen);
    void SetWearable(bool isWearable);
    void ResetPreviewToSelection() { Selection.Previewed.Set(_isWearable ? Selection.Selected.Get() : std::nullopt); }

    // Adds the tiles at once and in this order. One whose model cannot be loaded goes again.
    Task<> LoadTiles(std::vector<WardrobeEntry> entries, CancellationToken ct);
    // Selects and previews what the player wears, once that is loaded.
    Task<> SelectInitial(CancellationToken ct);

    // Cancels what was begun with the token of the call before.
    CancellationToken BeginPreview();

private:
    std::optional<WardrobeEntry> Find(const std::optional<std::string>& id) const;
    Task<> LoadTile(WardrobeEntry entry, CancellationToken ct);
    void Highlight();

    std::string _sectionType;
    std::string _emptyText;
    std::string _originText;
    Ref<SectionButton> _tabButton;
    Ref<Node> _buttonContainer;
    Template<CharacterItemButton> _buttonPrefab;
    // The avatars have neither.
    Ref<RemoveExtensionButton> _removeButton;
    Ref<Node> _blocker;

    WardrobeShelf _shelf;
    bool _isWearable = true;
    std::map<std::string, Ref<CharacterItemButton>> _tiles;
    CancellationSource _preview;
};
}
