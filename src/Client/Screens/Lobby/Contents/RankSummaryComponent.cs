using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The song of the day and the player's place in rank play, on its card in the lobby. On Sunday there is none: the week
/// is over.
/// </summary>
public sealed class RankSummaryComponent : Row
{
    const int FinalDay = 7;
    const float Jacket = 116;
    const float WordsWidth = 300;

    readonly QuickPlayStageSlotViewBase song;
    readonly Shape sundayMusicAlbum = Dot(
        "crown",
        new(180, (0, Theme.Rgb(0xffd75e)), (1, Theme.Rgb(0xff9a2e))),
        Jacket
    );
    readonly Label sunday = Text("GP_RANK_PAUSE".UiLocalize(), Theme.Text.Body, SKColors.White);
    readonly Mark difficultyLabel = new(
        Theme.Marks.ChipSize with
        {
            Left = Theme.Marks.ChipSize.Right,
        },
        Theme.Difficulties.Normal,
        null,
        Text("", Theme.Text.Chip, SKColors.White)
    );
    readonly PlaceLabel ordinalNumberComp = new(Theme.Text.Title, SKColors.White);
    readonly Column musicInfoObject;
    readonly Row today;
    VLURankPlayManager? ranks;

    public RankSummaryComponent()
    {
        song = new()
        {
            ThumbnailTexture = new()
            {
                Width = Jacket,
                Height = Jacket,
                Radius = Theme.Cards.Radius,
            },
            SongNameLabel = new()
            {
                Size = Theme.Text.Message,
                Color = SKColors.White,
                MaxWidth = WordsWidth,
            },
            ArtistNameLabel = new()
            {
                Size = Theme.Text.Small,
                Color = Theme.White(0xd8),
                MaxWidth = WordsWidth,
            },
        };
        musicInfoObject = Column(2, song.SongNameLabel, song.ArtistNameLabel).AlignStart();
        var place = Row(0);
        ContestSummary.Dress(place, ordinalNumberComp);
        Gap = Theme.Gap;
        this.With(
            today = Row(
                    Theme.ListGap,
                    song.ThumbnailTexture,
                    sundayMusicAlbum,
                    Column(8, musicInfoObject, sunday, difficultyLabel).AlignStart()
                )
                .Padded(12, 12, Theme.Gap, 12)
                .On(new(0, 0, Theme.Marks.Toast, Theme.Cards.LargeRadius)),
            place
        );
    }

    public void Init(VLURankPlayManager ranks)
    {
        this.ranks = ranks;
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (ranks == null)
            return;
        int day = ranks.GetCurrentDay();
        var difficulty = ranks.GetDifficulty();
        difficultyLabel.Object.Active = difficulty != StageDifficulty.SD_NONE;
        (difficultyLabel.Text, difficultyLabel.Plate.Fill) = (
            new StageDifficultyConverter().DoConvertTo(difficulty),
            difficulty.Color()
        );

        // The list may be shorter than the week, or not there yet.
        var music =
            day == FinalDay || ranks.GetSequenceList().ElementAtOrDefault(day - 1) is not (> 0 and var stage)
                ? null
                : ranks.GetStageBase(stage)?.Song;
        song.ThumbnailTexture!.Object.Active = musicInfoObject.Object.Active = music != null;
        today.Object.Active = music != null || day == FinalDay;
        sundayMusicAlbum.Object.Active = sunday.Object.Active = day == FinalDay;
        if (music != null)
        {
            song.UpdateBaseUI(music);
            song.UpdateBaseThumbnailTexture(music);
        }
        ordinalNumberComp.Show(ranks.GetCurrentRank());
    }
}
