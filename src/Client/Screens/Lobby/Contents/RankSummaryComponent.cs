using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows today's song and the player's rank in rank play, on the card that leads to it. On Sundays there is no song,
/// because the week has ended.
/// </summary>
public sealed class RankSummaryComponent : Row
{
    const int FinalDay = 7;
    const float JacketSize = 116;
    const float TextWidth = 300;

    readonly QuickPlayStageSlotViewBase song;
    readonly Shape sundayMusicAlbum = RoundIcon(
        "crown",
        new(180, (0, Theme.Rgb(0xffd75e)), (1, Theme.Rgb(0xff9a2e))),
        JacketSize
    );
    readonly Label sundayLabel = Text("GP_RANK_PAUSE".UiLocalize(), Theme.FontSizes.Body, SKColors.White);
    readonly IconLabel difficultyLabel = new(
        Theme.BadgeStyles.ChipSize with
        {
            Left = Theme.BadgeStyles.ChipSize.Right,
        },
        Theme.Difficulties.Normal,
        null,
        Text("", Theme.FontSizes.Chip, SKColors.White)
    );
    readonly RankLabel ordinalNumberComp = new(Theme.FontSizes.Title, SKColors.White);
    readonly Column musicInfoObject;
    readonly Row songPanel;
    VLURankPlayManager? rankPlay;

    public RankSummaryComponent()
    {
        song = new()
        {
            ThumbnailTexture = new()
            {
                Width = JacketSize,
                Height = JacketSize,
                Radius = Theme.Cards.Radius,
            },
            SongNameLabel = new()
            {
                Size = Theme.FontSizes.Message,
                Color = SKColors.White,
                MaxWidth = TextWidth,
            },
            ArtistNameLabel = new()
            {
                Size = Theme.FontSizes.Small,
                Color = Theme.White(0xd8),
                MaxWidth = TextWidth,
            },
        };
        musicInfoObject = Column(2, song.SongNameLabel, song.ArtistNameLabel).AlignStart();
        var rankRow = Row(0);
        ContestSummary.SetContent(rankRow, ordinalNumberComp);
        Gap = Theme.Gap;
        this.With(
            songPanel = Row(
                    Theme.ListGap,
                    song.ThumbnailTexture,
                    sundayMusicAlbum,
                    Column(8, musicInfoObject, sundayLabel, difficultyLabel).AlignStart()
                )
                .Padded(12, 12, Theme.Gap, 12)
                .WithBackground(new(0, 0, Theme.BadgeStyles.ToastColor, Theme.Cards.LargeRadius)),
            rankRow
        );
    }

    public void Init(VLURankPlayManager ranks)
    {
        this.rankPlay = ranks;
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (rankPlay == null)
            return;
        int day = rankPlay.GetCurrentDay();
        var difficulty = rankPlay.GetDifficulty();
        difficultyLabel.Object.Active = difficulty != StageDifficulty.SD_NONE;
        (difficultyLabel.Text, difficultyLabel.Background.Fill) = (
            new StageDifficultyConverter().DoConvertTo(difficulty),
            difficulty.GetColor()
        );

        // The list may be shorter than the week, or not there yet.
        var music =
            day == FinalDay || rankPlay.GetSequenceList().ElementAtOrDefault(day - 1) is not (> 0 and var todaysSong)
                ? null
                : rankPlay.GetStageBase(todaysSong)?.Song;
        song.ThumbnailTexture!.Object.Active = musicInfoObject.Object.Active = music != null;
        songPanel.Object.Active = music != null || day == FinalDay;
        sundayMusicAlbum.Object.Active = sundayLabel.Object.Active = day == FinalDay;
        if (music != null)
        {
            song.UpdateBaseUI(music);
            song.UpdateBaseThumbnailTexture(music);
        }
        ordinalNumberComp.Show(rankPlay.GetCurrentRank());
    }
}
