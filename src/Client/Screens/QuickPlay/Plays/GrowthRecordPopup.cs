using System.Globalization;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a diagram with the player's scores on a chart, and details of the selected play, such as the stars of the
/// deck.
/// </summary>
[LoadingBlockDefinition(typeof(GrowthRecordPopupLoadingBlock))]
public sealed partial class GrowthRecordPopup : DataPopup
{
    readonly List<GrowthRecordGraphSlot> bars = [];

    GrowthRecordPopupInitData Init => (GrowthRecordPopupInitData)InitData!;

    public static string GetGradeText(ClassType classType) =>
        classType switch
        {
            ClassType.ClassSS => "S+",
            >= ClassType.ClassC and <= ClassType.ClassS => ClassLetter.GetLetter(classType),
            _ => "N",
        };

    public override void OnInitialize()
    {
        songName.ApplyName(Init.Param.Song);
        settingInfo.Text = $"# {new StageDifficultyConverter().DoConvertTo(Init.Param.Difficulty)}";
        element.SetContent(
            Init.Param.Song.Element.GetIcon(),
            Init.Param.Song.ElementName() ?? "",
            Init.Param.Song.Element.GetColor()
        );
        UpdateScoreRecordList(Init.ScoreHistoryEntries);
    }

    protected override void OnOpen() { }

    protected override void OnClose() => Init.Param.CloseAction?.Invoke();

    /// <summary>Fills the diagram from the oldest to the newest play, and selects the newest one.</summary>
    void UpdateScoreRecordList(IReadOnlyList<SongScoreHistoryModel> plays)
    {
        contents.Object.Active = plays.Count > 0;
        emptyArea.Object.Active = plays.Count == 0;
        if (plays.Count == 0)
            return;
        if (Init.BestScoreEntry is { } best)
            AddBar(best, bestBar);
        foreach (var play in plays.Reverse())
            AddBar(play, graph);
        bestLine.Object.Active = Init.BestScoreEntry != null;
        lastLine.Object.Y = GetLineY(plays[0].BestRatio);
        ApplyCurrentEntryData(bars[^1]);
    }

    void AddBar(SongScoreHistoryModel play, Container container)
    {
        var bar = new GrowthRecordGraphSlot(play);
        bars.Add(bar);
        container.With(
            bar.OnClick(() =>
            {
                ApplyCurrentEntryData(bar);
                details.Object.Get<AnimationPlayer>()?.Play();
            })
        );
    }

    void ApplyCurrentEntryData(GrowthRecordGraphSlot selected)
    {
        foreach (var bar in bars)
            bar.IsSelected = bar == selected;
        var play = selected.Play;
        date.Text = FormatDate(play);
        score.Text = $"{play.Highscore:N0}";
        classLetter.Show(play.Grade);
        noClassLabel.Object.Active = classLetter.Text == "";
        // The best class is called "S+" here, as in the bars.
        if (classLetter.Text != "")
            classLetter.Text = GetGradeText(play.Grade);

        var deck = GetStarsByType(play.DeckData);
        for (int i = 0; i < stars.Length; i++)
        {
            bool isLeader = deck[i] != null && i == play.DeckData.LeaderIndex;
            stars[i].Show(deck[i], showName: true);
            stars[i].State = isLeader ? StarState.Main : StarState.Normal;
        }
    }

    /// <summary>
    /// Returns the stars of a deck. The index of each star is the type of notes in which she is strong.
    /// </summary>
    CharacterData?[] GetStarsByType(StarDeckData deck)
    {
        var starsByType = new CharacterData?[stars.Length];
        foreach (var slot in deck)
        {
            if (slot?.CharacterData is not { CharacterBase: { } characterBase } star)
                continue;
            int index = (int)characterBase.Property;
            if (index >= 0 && index < starsByType.Length)
                starsByType[index] = star;
        }
        return starsByType;
    }

    internal static string FormatDate(SongScoreHistoryModel play) =>
        play.RecordDateTime.ToString("d", CultureInfo.CurrentCulture);
}
