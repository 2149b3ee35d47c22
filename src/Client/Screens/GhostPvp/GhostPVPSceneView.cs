/*
 * Shows the player's standing in a single bar. The constructor builds all widgets once with
 * placeholders, and ApplyUserInfo fills them when the screen starts and whenever the ranking info
 * changes. ApplyPreferDifficulty is a separate step, so that a new difficulty can be shown without
 * refreshing the rest. The countdown is independent of both, because it gets its seconds through
 * its own callback.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Bar with the player's tier, rating and rank in ghost PVP, the remaining time and the selected difficulty.
/// </summary>
public sealed class GhostPVPSceneView : Row
{
    const float BarHeight = 136;
    const float FaceSize = 96;
    /// <summary>
    /// Counted on both sides of the face, so the white circle behind it measures 96 + 2 * 5 = 106.
    /// </summary>
    const float FaceBorder = 5;
    const float TierSize = 104;
    const float NameSize = 36;
    const float RatingSize = 44;
    const float DifficultyButtonHeight = 84;
    const float ChipHeight = 50;
    /// <summary>
    /// Stands in name, level and rating until there is data. The rating keeps it for as long as the
    /// player has no ranking info.
    /// </summary>
    const string Unknown = "??";

    static readonly Gradient background = new(
        100,
        (0, Theme.Pink),
        (0.48f, Theme.Rgb(0xa03ad0)),
        (1, Theme.Rgb(0x2f6de8))
    );

    readonly StarFaceImage face = new(FaceSize, FaceSize) { Radius = Shape.Round };
    readonly Label UserNameLabel = new(Unknown)
    {
        Size = NameSize,
        Color = SKColors.White,
        MaxWidth = 260,
    };
    readonly Label UserLevelLabel = Text(Unknown, Theme.FontSizes.Small, SKColors.White);
    readonly Label UserRankingScoreLabel = Text(Unknown, RatingSize, SKColors.White);
    readonly Label tierName = Text("", Theme.FontSizes.Chip, Theme.White(0xd8));
    readonly Image UserRankTierSprite = Sprite("", TierSize, TierSize);
    readonly RankLabel UserRankingNumber = new(NameSize, SKColors.White);
    readonly IconLabel CurrentPreferDifficulty = new(
        new(ChipHeight, 22, 18, 8),
        Theme.Difficulties.Normal,
        null,
        Text("???", Theme.FontSizes.Tab, SKColors.White)
    );

    public GhostPVPSceneView()
    {
        // Takes the mapper from ScreenMappers, because the constructor is given no player. Without
        // a mapper the remaining time is 0.
        var time = new Countdown(static () => ScreenMappers.UserGhostPVPMapper?.GetCloseRemainingSeconds() ?? 0)
        {
            Size = NameSize,
            Color = SKColors.White,
        };
        // Built here, but without a click handler: GhostPVPSceneConfig attaches it, since opening
        // the popup is the screen's task.
        DifficultyButton = Row(
                Theme.ListGap,
                Text("CONTESTS_SONGS_ON".UiLocalize(), Theme.FontSizes.Tab),
                CurrentPreferDifficulty.With(new Icon("down", Theme.FontSizes.Tab))
            )
            .Padded(28, 0, 16, 0)
            .WithBackground(new(0, 0, SKColors.White, Shape.Round) { Shadows = [new(6, 0, Theme.Rgb(0xb9c4ee))] });
        DifficultyButton.Height = DifficultyButtonHeight;
        this.Spread(GhostPVPSceneConfig.Width)
            .Sized(GhostPVPSceneConfig.Width, BarHeight)
            .Padded(22, 0, 28, 0)
            .WithBackground(new(0, 0, background, 40) { Shadows = [Theme.Cards.Shadow] })
            .With(
                Row(
                    Theme.Gap,
                    new Shape(FaceSize + 2 * FaceBorder, FaceSize + 2 * FaceBorder, SKColors.White, Shape.Round).With(
                        new Shape(FaceSize, FaceSize, Theme.Rgb(0xffd9ec), Shape.Round),
                        face
                    ),
                    Column(0, UserNameLabel, UserLevelLabel).AlignStart()
                ),
                Row(16, UserRankTierSprite, Column(0, tierName, UserRankingScoreLabel).AlignStart()),
                CreateFact("CONTESTS_PLACE", UserRankingNumber),
                CreateFact("CONTESTS_TIME_LEFT", time),
                DifficultyButton
            );
    }

    public Row DifficultyButton { get; }

    /// <summary>
    /// Safe to repeat, because it only overwrites the contents of existing widgets.
    /// </summary>
    public void ApplyUserInfo(VL2UserManager player)
    {
        face.ApplyThumbnail(player.User, player.CharacterManager);
        UserNameLabel.Text = player.User.Asset.NickName;
        UserLevelLabel.Text = LevelText.Format(player.User.Level);
        // Comes before the check of the ranking, so the difficulty is shown even to a player who
        // has no ranking info.
        ApplyPreferDifficulty(player.GhostPVPManager);
        // Without ranking info, tier, rating and rank keep what they showed before: the
        // placeholders at first, or else the last known values.
        if (player.GhostPVPManager.GetMyRankingInfo() is not { } ranking)
            return;
        // Written with group separators and no decimals, for example 1234 as 1,234P in an English
        // culture.
        UserRankingScoreLabel.Text = $"{ranking.Elo:N0}P";
        UserRankTierSprite.SetPvpTierSprite(ranking.RankingGrade);
        tierName.Text = VL2Util.Tables.GhostPVPManager.GetTierName(ranking.RankingGrade);
        UserRankingNumber.Show(ranking.Ranking);
    }

    public void ApplyPreferDifficulty(IUserGhostPVPMapper duels)
    {
        // Read once, so that the name and the plate color belong to the same difficulty.
        var difficulty = duels.GetPreferDifficulty();
        CurrentPreferDifficulty.Text = new StageDifficultyConverter().DoConvertTo(difficulty);
        CurrentPreferDifficulty.SetPlateColor(difficulty.GetColor());
    }

    /// <summary>
    /// Puts a small localized caption above a value. The caller keeps the value widget and updates
    /// it, as with the rank.
    /// </summary>
    static Column CreateFact(string key, Widget value) =>
        Column(0, Text(key.UiLocalize(), Theme.FontSizes.Chip, Theme.White(0xd8)), value).AlignStart();
}
