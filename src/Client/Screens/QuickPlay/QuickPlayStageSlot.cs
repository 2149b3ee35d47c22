using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A song in the list, with the player's level and grade for each difficulty and the progress of its missions. The
/// selected row is larger.
/// </summary>
public sealed partial class QuickPlayStageSlot : SceneHostReuseSlot<QuickPlaySongDataListItem, QuickPlayStageSlot>
{
    public const float Width = 992;
    static readonly StageDifficulty[] difficulties =
    [
        StageDifficulty.SD_EASY,
        StageDifficulty.SD_NORMAL,
        StageDifficulty.SD_HARD,
        StageDifficulty.SD_EXPERT,
    ];

    readonly Func<QuickPlaySongData, string> getUnlockText;

    /// <param name="listWidth">Width of the list that contains the row.</param>
    /// <param name="left">Distance from the left edge of the list to the row.</param>
    /// <param name="getUnlockText">Returns the text that tells how to unlock a song.</param>
    public QuickPlayStageSlot(float listWidth, float left, Func<QuickPlaySongData, string> getUnlockText)
    {
        leftEdge = left - listWidth / 2;
        this.getUnlockText = getUnlockText;
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = name,
            ArtistNameLabel = artist,
            ElementLabel = element,
        };
    }

    public override void OnSetData(QuickPlaySongDataListItem? item)
    {
        if (item?.Data is not { } data)
            return;
        var song = data.SongBase.Song;
        view.UpdateBaseUI(song);
        view.UpdateBaseThumbnailTexture(song);
        unlockText.Text = data.IsUnlocked ? "" : getUnlockText(data);
        ShowState(data.IsUnlocked);
        if (!data.IsUnlocked)
            return;
        for (int i = 0; i < difficulties.Length; i++)
        {
            var stage = data.SongBase.StageBases.GetValueOrDefault(difficulties[i]);
            var record = data.UserSong.UserStages.GetValueOrDefault(difficulties[i])?.Record;
            difficultyResults[i].Show(stage, record);
        }
        newBadge.Object.Active = data.IsNew;
        missionProgress.Object.Active = !data.IsNew;
        missionProgress.Value = data.MissionClearRate;
    }

    /// <summary>The level of a chart and the player's best grade.</summary>
    sealed class DifficultyResult : Column
    {
        const float ResultWidth = 62;
        const float LevelHeight = 32;
        const float GradeHeight = 40;
        const float GradeSize = 36;

        readonly Label level = Text("", Theme.FontSizes.Small);
        readonly Label noClassLabel = Text("–", Theme.FontSizes.Input, Theme.Controls.CheckboxBorderColor);
        readonly ClassLetter classLetter = new(GradeSize);

        public DifficultyResult(StageDifficulty difficulty)
        {
            Gap = 6;
            var color = difficulty.GetColor();
            level.Color = Contrast.GetTextColor(color);
            this.With(
                new Shape(ResultWidth, LevelHeight, color, Shape.Round).With(level),
                new Widget().Sized(ResultWidth, GradeHeight).With(classLetter, noClassLabel)
            );
        }

        public void Show(ICommonStageBase? stage, IGameRecord? record)
        {
            Alpha = stage == null ? 0 : 1;
            level.Text = $"{stage?.Level}";
            classLetter.Show(record?.Class ?? ClassType.MaxClassType);
            classLetter.Object.Active = classLetter.Text != "";
            noClassLabel.Object.Active = classLetter.Text == "";
        }
    }
}
