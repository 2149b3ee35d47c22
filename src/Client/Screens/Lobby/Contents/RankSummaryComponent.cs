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
        Theme.BadgeStyles.TextChipSize,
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
        songPanel = Row(
                Theme.ListGap,
                song.ThumbnailTexture,
                sundayMusicAlbum,
                Column(8, musicInfoObject, sundayLabel, difficultyLabel).AlignStart()
            )
            .Padded(12, 12, Theme.Gap, 12)
            .WithBackground(new(0, 0, Theme.BadgeStyles.ToastColor, Theme.Cards.LargeRadius));
        Gap = Theme.Gap;
        this.With(songPanel, rankRow);
    }

    public void Init(VLURankPlayManager ranks)
    {
        rankPlay = ranks;
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (rankPlay == null)
            return;
        int day = rankPlay.GetCurrentDay();
        var difficulty = rankPlay.GetDifficulty();
        difficultyLabel.Object.Active = difficulty != StageDifficulty.SD_NONE;
        difficultyLabel.Text = new StageDifficultyConverter().DoConvertTo(difficulty);
        difficultyLabel.SetPlateColor(difficulty.GetColor());

        bool isLastDay = day == VLURankPlayManager.LastDay;
        var todaysSong = isLastDay ? null : FindSong(rankPlay, day);
        bool hasSong = todaysSong != null;
        musicInfoObject.Object.Active = hasSong;
        song.ThumbnailTexture!.Object.Active = hasSong;
        songPanel.Object.Active = hasSong || isLastDay;
        sundayLabel.Object.Active = isLastDay;
        sundayMusicAlbum.Object.Active = isLastDay;
        if (todaysSong != null)
        {
            song.UpdateBaseUI(todaysSong);
            song.UpdateBaseThumbnailTexture(todaysSong);
        }
        ordinalNumberComp.Show(rankPlay.GetCurrentRank());
    }

    /// <summary>Returns the song of a day, or null if the list of songs is too short or not loaded yet.</summary>
    static SongBase? FindSong(VLURankPlayManager ranks, int day)
    {
        int stageId = ranks.GetSequenceList().ElementAtOrDefault(day - 1);
        return stageId > 0 ? ranks.GetStageBase(stageId)?.Song : null;
    }
}
