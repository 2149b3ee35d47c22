using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class MissionRewardSlot
{
    const float Size = Theme.BadgeStyles.RewardSize;
    const float NameWidth = 146;
    const float NameHeight = 60;
    const float NameGap = 6;
    const float PieceCountHeight = 38;

    readonly Shape tile = new(Size, Size, Theme.BoxColor, Theme.BadgeStyles.RewardRadius);
    readonly Label itemCount = CreateCount();
    readonly Label pieceCount = CreateCount();
    readonly Label starCount = CreateCount();

    public MissionRewardSlot()
        : this(showName: false) { }

    /// <summary>Background of the tile.</summary>
    public Gradient Color
    {
        set => tile.Fill = value;
    }

    /// <summary>
    /// The size of the slot, as a fraction of its usual size. On a small slot, the counts stay large enough to read.
    /// </summary>
    public float Scale
    {
        set
        {
            Object.Scale = new(value);
            itemCount.Size =
                pieceCount.Size =
                starCount.Size =
                    Math.Max(Theme.FontSizes.Chip, Theme.FontSizes.Smallest / value);
        }
    }

    /// <param name="showName">Whether to show the name of the reward below the tile.</param>
    public MissionRewardSlot(bool showName)
    {
        float width = showName ? NameWidth : Size;
        float height = showName ? Size + NameGap + NameHeight : Size;
        Object.Add<Widget>().Sized(width, height);
        var name = showName
            ? new Label
            {
                Size = Theme.FontSizes.Chip,
                Color = Theme.TextColor,
                Pivot = Pivot.Top,
                Width = NameWidth,
                Height = NameHeight,
            }
            : null;
        var jacket = new Image
        {
            Width = Size,
            Height = Size,
            Radius = Theme.BadgeStyles.RewardRadius,
        };
        var icon = new Image { Width = Theme.BadgeStyles.RewardIconSize, Height = Theme.BadgeStyles.RewardIconSize };
        var check = ReceivedMark();

        // In the upper corner, because the grade of the star is at the lower edge.
        const float badgeOffset = Size / 2 + Theme.BadgeStyles.BadgeBorderWidth;
        var starBadge = new IconLabel(Theme.BadgeStyles.PieceCountSize, SKColors.White, null, starCount)
        {
            Pivot = Pivot.TopRight,
        }.At(badgeOffset, badgeOffset);

        RewardCharacter = new()
        {
            Name = name,
            Count = starCount,
            CountBadge = starBadge.Object,
            CharacterSlot = new(),
        };
        RewardCharacterPiece = new()
        {
            Name = name,
            Count = pieceCount,
            ScoutSlot = new(PieceCountHeight),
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
        jacket.Object.Add<Trigger>().Clicked.Add(RewardSong.OnClick);
        check.IsTouchable = check.Object.Active = false;

        Object.With(
            tile.With(
                RewardItem.With(
                    icon.At(0, Theme.BadgeStyles.RewardImageOffsetY),
                    itemCount.At(0, -Theme.BadgeStyles.RewardCountOffsetY)
                ),
                RewardCharacter.With(RewardCharacter.CharacterSlot, starBadge),
                RewardCharacterPiece.With(
                    RewardCharacterPiece.ScoutSlot,
                    pieceCount.At(0, -Theme.BadgeStyles.RewardCountOffsetY)
                ),
                RewardSong.With(jacket),
                RewardClaimed.With(check)
            )
        );
        if (name != null)
        {
            tile.At(0, (NameGap + NameHeight) / 2);
            Object.With(name.At(0, NameHeight - (Size + NameGap + NameHeight) / 2));
        }

        Object
            .Add<AnimationPlayer>()
            .Add(
                new Clip("Appear", 0.3)
                    .Scale(tile, 0.7f, 1, Ease.OutBack)
                    .Fade(tile, 0, 1, Ease.OutQuad, (0, 0.12))
                    .At(0.15, StarEffect)
            );
    }

    static Label CreateCount() =>
        new()
        {
            Size = Theme.FontSizes.Chip,
            Color = Theme.TextColor,
            MaxWidth = Size - 2 * Theme.BadgeStyles.BadgeBorderWidth,
        };
}
