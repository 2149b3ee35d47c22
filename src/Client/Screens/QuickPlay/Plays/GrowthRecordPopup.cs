using System.Globalization;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows how the player has grown on a chart: a bar for each play, and the stars who stood on the stage in the chosen
/// one.
/// </summary>
[LoadingBlockDefinition(typeof(GrowthRecordPopupLoadingBlock))]
public sealed partial class GrowthRecordPopup : DataPopup
{
    readonly List<GrowthRecordGraphSlot> bars = [];

    GrowthRecordPopupInitData Init => (GrowthRecordPopupInitData)InitData!;

    public static string GradeText(ClassType grade) =>
        grade switch
        {
            ClassType.ClassSS => "S+",
            >= ClassType.ClassC and <= ClassType.ClassS => GradeLetter.NameOf(grade),
            _ => "N",
        };

    public override void OnInitialize()
    {
        songName.ApplyName(Init.Param.Song);
        settingInfo.Text = $"# {new StageDifficultyConverter().DoConvertTo(Init.Param.Difficulty)}";
        element.Change(
            Init.Param.Song.Element.Icon(),
            Init.Param.Song.ElementName() ?? "",
            Init.Param.Song.Element.Color()
        );
        UpdateScoreRecordList(Init.ScoreHistoryEntries);
    }

    protected override void OnOpen() { }

    protected override void OnClose() => Init.Param.CloseAction?.Invoke();

    /// <summary>From the oldest play to the newest, which is shown first.</summary>
    void UpdateScoreRecordList(IReadOnlyList<SongScoreHistoryModel> plays)
    {
        full.Object.Active = plays.Count > 0;
        nothing.Object.Active = plays.Count == 0;
        if (plays.Count == 0)
            return;
        if (Init.BestScoreEntry is { } best)
            AddBar(best, bestPlace);
        foreach (var play in plays.Reverse())
            AddBar(play, graph);
        bestLine.Object.Active = Init.BestScoreEntry != null;
        lastLine.Object.Y = LineUp(plays[0].BestRatio);
        ApplyCurrentEntryData(bars[^1]);
    }

    void AddBar(SongScoreHistoryModel play, Container into)
    {
        var bar = new GrowthRecordGraphSlot(play);
        bars.Add(bar);
        into.With(
            bar.Then(() =>
            {
                ApplyCurrentEntryData(bar);
                details.Object.Get<ClipPlayer>()?.Play();
            })
        );
    }

    void ApplyCurrentEntryData(GrowthRecordGraphSlot chosen)
    {
        foreach (var bar in bars)
            bar.IsChosen = bar == chosen;
        var play = chosen.Play;
        date.Text = DateOf(play);
        score.Text = $"{play.Highscore:N0}";
        grade.Show(play.Grade);
        noGrade.Object.Active = grade.Text == "";
        if (grade.Text != "")
            grade.Text = GradeText(play.Grade);

        var places = new CharacterData?[stars.Length]; // each star stands on the place of her notes
        foreach (var star in play.DeckData.Select(static slot => slot?.CharacterData))
            if (star?.CharacterBase is { } row && (int)row.Property is >= 0 and var place && place < places.Length)
                places[place] = star;
        for (int i = 0; i < stars.Length; i++)
        {
            stars[i].Show(places[i], named: true);
            stars[i].State = places[i] != null && i == play.DeckData.LeaderIndex ? StarState.Main : StarState.Plain;
        }
    }

    internal static string DateOf(SongScoreHistoryModel play) =>
        play.RecordDateTime.ToString("d", CultureInfo.CurrentCulture);
}
