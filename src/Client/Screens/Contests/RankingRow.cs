using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Row of a ranking with the rank, the player and a value at the right end. The first three have medals, and the
/// player's own row is highlighted.
/// </summary>
public sealed class RankingRow : Row
{
    public const float RowWidth = 1232;
    public const float RowHeight = 98;
    public const float RowGap = 16;
    public const float ValueSize = 36;
    const float RankWidth = 132;
    const float MedalSize = 68;
    const float FaceSize = 74;
    const float FaceRadius = 24;
    const float PaddingLeft = 20;
    const float PaddingRight = 36;
    const float ListMargin = 16;

    /// <summary>Colors of the medals: gold, silver and bronze.</summary>
    public static IReadOnlyList<Gradient> Medals { get; } =
    [
        new(180, (0, Theme.Rgb(0xffe27a)), (1, Theme.Rgb(0xff9a1f))),
        new(180, (0, Theme.Rgb(0xe8eefc)), (1, Theme.Rgb(0x93a3c9))),
        new(180, (0, Theme.Rgb(0xf0b48a)), (1, Theme.Rgb(0xb0683a))),
    ];

    readonly Shape background = new(0, 0, SKColors.White, Theme.Lists.StarRadius);
    readonly Shape medal = new(MedalSize, MedalSize, Medals[0], Shape.Round)
    {
        Shadows = [new(5, 0, Theme.TextColor.WithAlpha(0x26))],
    };
    readonly Label medalNumber = Text("", ValueSize);
    readonly Label name = new()
    {
        Size = Theme.FontSizes.Message,
        Color = Theme.TextColor,
        MaxWidth = 460,
    };
    readonly RankLabel rankLabel = new(ValueSize, Theme.TextColor, Theme.SecondaryTextColor);
    readonly StarFaceTile face = new(FaceSize, FaceRadius);
    readonly IconLabel ownBadge = Chip("star", "CONTESTS_YOU".UiLocalize(), Theme.Pink);

    /// <param name="value">Shown at the right end, such as the score.</param>
    public RankingRow(Component value, float width = RowWidth)
    {
        face.Grade.Object.Active = false;
        this.Spread(width)
            .Sized(width, RowHeight)
            .Padded(PaddingLeft, 0, PaddingRight, 0)
            .WithBackground(background)
            .With(
                Row(
                    Theme.Gap,
                    new Widget().Sized(RankWidth, MedalSize).With(medal.With(medalNumber), rankLabel),
                    new Widget().Sized(FaceSize, FaceSize).With(face),
                    Row(Theme.Lists.ListRowGap, name, ownBadge)
                ),
                value
            );
    }

    /// <summary>Creates a list for rows of this height.</summary>
    public static VirtualList CreateList(
        float height,
        Func<UIReuseScrollViewCell> createCell,
        float width = RowWidth
    ) =>
        new(width + 2 * ListMargin + VirtualList.BarSpace, height, RowHeight, createCell, gap: RowGap)
        {
            CellMargin = ListMargin,
        };

    /// <summary>Shows the grade of the star who represents the player, or hides it for 0.</summary>
    public void ShowGrade(int grade, bool isAwakened)
    {
        face.Grade.Object.Active = grade > 0;
        if (grade > 0)
            face.Grade.Set(grade, isAwakened);
    }

    /// <param name="star">Star who represents the player, or null if the tables do not contain her.</param>
    public void Show(int rank, string playerName, CharacterData? star, bool isOwn)
    {
        bool hasMedal = rank >= 1 && rank <= Medals.Count;
        medal.Object.Active = hasMedal;
        rankLabel.Object.Active = !hasMedal;
        face.Object.Active = star != null;
        ownBadge.Object.Active = isOwn;
        if (hasMedal)
        {
            medal.Fill = Medals[rank - 1];
            medalNumber.Text = $"{rank}";
            medalNumber.Color = Contrast.GetTextColor(medal.Fill);
        }
        else
            rankLabel.Show(rank);
        if (star != null)
            face.Show(star);
        name.Text = playerName;
        background.ApplyStyle(isOwn ? Theme.Missions.Ready : Theme.Missions.Open);
    }
}
