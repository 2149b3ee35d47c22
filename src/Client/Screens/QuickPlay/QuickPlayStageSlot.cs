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

    readonly Func<QuickPlaySongData, string> conditionOf;

    /// <param name="listWidth">The row stands so far from the left edge of its list.</param>
    /// <param name="conditionOf">What opens a locked song.</param>
    public QuickPlayStageSlot(float listWidth, float left, Func<QuickPlaySongData, string> conditionOf)
    {
        (start, this.conditionOf) = (left - listWidth / 2, conditionOf);
        view = new()
        {
            ThumbnailTexture = jacket,
            SongNameLabel = name,
            ArtistNameLabel = artist,
            ElementMark = element,
        };
    }

    public override void OnSetData(QuickPlaySongDataListItem? item)
    {
        if (item?.Data is not { } data)
            return;
        var song = data.SongBase.Song;
        view.UpdateBaseUI(song);
        view.UpdateBaseThumbnailTexture(song);
        condition.Text = data.IsUnlocked ? "" : conditionOf(data);
        ShowState(data.IsUnlocked);
        if (!data.IsUnlocked)
            return;
        for (int i = 0; i < difficulties.Length; i++)
            pips[i]
                .Show(
                    data.SongBase.StageBases.GetValueOrDefault(difficulties[i]),
                    data.UserSong.UserStages.GetValueOrDefault(difficulties[i])?.Record
                );
        newMark.Object.Active = data.IsNew;
        rate.Object.Active = !data.IsNew;
        rate.Value = data.MissionClearRate;
    }

    /// <summary>The level of a chart, and the grade that was reached on it.</summary>
    sealed class Pip : Column
    {
        const float PipWidth = 62;
        const float LevelHeight = 32;
        const float GradeHeight = 40;
        const float GradeSize = 36;

        readonly Label level = Text("", Theme.Text.Small, SKColors.White);
        readonly Label none = Text("–", Theme.Text.Input, Theme.Controls.CheckLine);
        readonly GradeLetter grade = new(GradeSize);

        public Pip(StageDifficulty difficulty)
        {
            Gap = 6;
            this.With(
                new Shape(PipWidth, LevelHeight, difficulty.Color(), Shape.Round).With(level),
                new Widget().Sized(PipWidth, GradeHeight).With(grade, none)
            );
        }

        public void Show(ICommonStageBase? stage, IGameRecord? record)
        {
            Alpha = stage == null ? 0 : 1;
            level.Text = $"{stage?.Level}";
            grade.Show(record?.Class ?? ClassType.MaxClassType);
            grade.Object.Active = grade.Text != "";
            none.Object.Active = grade.Text == "";
        }
    }
}
