using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A song in the list: what it is, how the player did at each difficulty, and how many of its missions are done. The
/// chosen one is larger.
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

    /// <param name="listWidth">The row stands so far from the left edge of its list.</param>
    /// <param name="getUnlockText">What opens a locked song.</param>
    public QuickPlayStageSlot(float listWidth, float left, Func<QuickPlaySongData, string> getUnlockText)
    {
        (leftEdge, this.getUnlockText) = (left - listWidth / 2, getUnlockText);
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
            difficultyResults[i]
                .Show(
                    data.SongBase.StageBases.GetValueOrDefault(difficulties[i]),
                    data.UserSong.UserStages.GetValueOrDefault(difficulties[i])?.Record
                );
        newBadge.Object.Active = data.IsNew;
        missionProgress.Object.Active = !data.IsNew;
        missionProgress.Value = data.MissionClearRate;
    }

    /// <summary>The level of a chart, and the grade that was reached on it.</summary>
    sealed class DifficultyResult : Column
    {
        const float ResultWidth = 62;
        const float LevelHeight = 32;
        const float GradeHeight = 40;
        const float GradeSize = 36;

        readonly Label level = Text("", Theme.FontSizes.Small, SKColors.White);
        readonly Label noGrade = Text("–", Theme.FontSizes.Input, Theme.Controls.CheckboxBorderColor);
        readonly GradeLetter grade = new(GradeSize);

        public DifficultyResult(StageDifficulty difficulty)
        {
            Gap = 6;
            this.With(
                new Shape(ResultWidth, LevelHeight, difficulty.GetColor(), Shape.Round).With(level),
                new Widget().Sized(ResultWidth, GradeHeight).With(grade, noGrade)
            );
        }

        public void Show(ICommonStageBase? stage, IGameRecord? record)
        {
            Alpha = stage == null ? 0 : 1;
            level.Text = $"{stage?.Level}";
            grade.Show(record?.Class ?? ClassType.MaxClassType);
            grade.Object.Active = grade.Text != "";
            noGrade.Object.Active = grade.Text == "";
        }
    }
}
