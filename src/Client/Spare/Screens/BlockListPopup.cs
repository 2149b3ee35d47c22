/*
 * Shows a card with one row for each blocked player. Show rebuilds the rows from the list it is
 * given, while Build creates the card around the same grid. Both buttons only deactivate the
 * object, so the popup is kept and can be filled again.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lists the players whom the player has blocked. It does not belong to a popup track.</summary>
public sealed class BlockListPopup : Component
{
    readonly Column grid = Column(Theme.ListGap);
    readonly Label title = Title("FRIENDS_TAB_BLOCKED".UiLocalize());

    public void Show(IEnumerable<FriendData> players)
    {
        // Without this, a second call would add its rows below those of the first.
        grid.Object.DestroyAllChildren();
        foreach (var player in players)
            grid.With(new BlockListItemTemplate(player));
    }

    protected override void Build()
    {
        var card = PopupCard(
            "block",
            title,
            grid,
            Button("COMMON_TEXT_OK".UiLocalize(), ButtonStyles.Primary).WithSound(eSoundList.SFX_Com_Btn).OnClick(Hide)
        );
        CloseButton(card).WithSound(eSoundList.SFX_Com_Cancel).OnClick(Hide);
        Object.With(card);
    }

    void Hide() => Object.Active = false;
}

/// <summary>Row with a blocked player.</summary>
public sealed class BlockListItemTemplate : Row
{
    const float FaceSize = 64;

    public BlockListItemTemplate(FriendData player)
    {
        var characterImage = new StarFaceTile(FaceSize, Theme.Lists.ListRowImageRadius);
        characterImage.Grade.Object.Active = false;
        // A player without a representative star still gets a row, with the tile left as it was
        // created.
        if (player.RepresentCharData is { } star)
            characterImage.Show(star);
        Gap = Theme.Lists.ListRowGap;
        this.With(
            characterImage,
            new Label(player.FriendInfo.Nickname) { Size = Theme.FontSizes.Input, Color = Theme.TextColor },
            SmallText($"Lv. {player.FriendInfo.Level}")
        );
    }
}
