/*
 * Builds the widgets of a reward slot: a tile carrying one part each for an item, a character, a
 * character piece and a song, with a check over them for what is claimed. The constructor makes
 * labels and pictures first, hands them to the parts that write to them, and stacks the parts on
 * the tile last. GiftLine and RewardRow create slots without a name and then pass in each reward
 * through OnPropertyChanged.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MissionRewardSlot
{
    const float Size = Theme.Marks.Gift;
    const float NameWidth = 146;
    const float NameHeight = 60;
    const float NameGap = 6;

    readonly Shape tile = new(Size, Size, Theme.Box, Theme.Marks.GiftRadius);

    public MissionRewardSlot()
        : this(named: false) { }

    /// <summary>What it stands on.</summary>
    public Gradient Color
    {
        set => tile.Fill = value;
    }

    /// <param name="named">Its name stands below the tile.</param>
    public MissionRewardSlot(bool named)
    {
        // With a name the slot is 146 wide and 66 higher than the tile: a gap of 6 and 60 for the
        // name.
        Object.Add<Widget>().Sized(named ? NameWidth : Size, named ? Size + NameGap + NameHeight : Size);
        // One label serves all four kinds of reward below; it stays null when the slot has no
        // name.
        var name = named
            ? new Label
            {
                Size = Theme.Text.Chip,
                Color = Theme.Ink,
                Pivot = Pivot.Top,
                Width = NameWidth,
                Height = NameHeight,
            }
            : null;
        // Each count needs a label of its own, because the three hang in different parents.
        Label itemCount = Text("", Theme.Text.Chip);
        Label pieceCount = Text("", Theme.Text.Chip);
        Label starCount = Text("", Theme.Text.Chip);
        var jacket = new Image
        {
            Width = Size,
            Height = Size,
            Radius = Theme.Marks.GiftRadius,
        };
        var icon = new Image { Width = Theme.Marks.GiftIcon, Height = Theme.Marks.GiftIcon };
        var check = new Shape(Size, Size, Theme.Marks.GiftTaken, Theme.Marks.GiftRadius).With(
            new Icon("check", Theme.Marks.GiftCheck)
        );

        var stars = AtCorner(starCount, Pivot.TopRight); // below she wears her grade

        RewardCharacter = new()
        {
            Name = name,
            Count = starCount,
            CountMark = stars.Object,
            CharacterSlot = new(),
        };
        RewardCharacterPiece = new()
        {
            Name = name,
            Count = pieceCount,
            ScoutSlot = new(),
        };
        RewardItem = new()
        {
            Name = name,
            Count = itemCount,
            Itemicon = icon,
        };
        RewardSong = new()
        {
            Name = name,
            SongTexture = jacket,
            showMusicPreviewPopupWhenClick = true,
        };
        RewardClaimed = new() { CheckObject = check.Object };
        // RewardSong has to exist by now, since the handler is bound to that very object.
        jacket.Object.Add<Trigger>().Clicked.Add(RewardSong.OnClick);
        // The check starts hidden, and it isn't touchable, as it covers the whole tile and with it
        // the jacket that takes the clicks.
        check.Touchable = check.Object.Active = false;

        Object.With(
            tile.With(
                RewardItem.With(icon.At(0, Theme.Marks.GiftPictureUp), itemCount.At(0, -Theme.Marks.GiftCountDown)),
                RewardCharacter.With(RewardCharacter.CharacterSlot, stars),
                RewardCharacterPiece.With(RewardCharacterPiece.ScoutSlot, AtCorner(pieceCount, Pivot.BottomRight)),
                RewardSong.With(jacket),
                RewardClaimed.With(check)
            )
        );
        if (name != null)
        {
            // Both are placed from the middle of the whole slot: the tile moves up by 33 to touch
            // the upper edge, and the name's top lies 60 above the lower edge, which leaves the
            // gap of 6 between them.
            tile.At(0, (NameGap + NameHeight) / 2);
            Object.With(name.At(0, NameHeight - (Size + NameGap + NameHeight) / 2));
        }

        // The clip scales and fades only the tile, so a name below it stands still.
        Object
            .Add<ClipPlayer>()
            .Add(
                new Clip("Appear", 0.3)
                    .Scale(tile, 0.7f, 1, Ease.OutBack)
                    .Fade(tile, 0, 1, Ease.OutQuad, (0, 0.12))
                    .At(0.15, StarEffect)
            );

        static Mark AtCorner(Label count, Pivot corner)
        {
            // The mark's own corner is put just outside the tile's corner, by the width of the
            // badge ring.
            const float edge = Size / 2 + Theme.Marks.BadgeRing;
            return new Mark(Theme.Marks.PieceCount, SKColors.White, null, count) { Pivot = corner }.At(
                edge,
                corner == Pivot.TopRight ? edge : -edge
            );
        }
    }
}
