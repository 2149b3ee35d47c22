using Orrik.Foundation;

namespace Velmora;

/// <summary>A song as a row of the list.</summary>
public sealed class QuickPlaySongDataListItem(QuickPlaySongData data) : IReuseCellData
{
    public int Index { get; set; }
    public QuickPlaySongData Data => data;
    public int SongId => data.SongBase.Song.SongId;
}

/// <summary>
/// The songs of the list: first those that are open, as the player wants to see them, then the others in their own
/// order.
/// </summary>
public sealed class SongList
{
    /// <summary>The order in which the choices are offered.</summary>
    public enum SortCriterion
    {
        Sequence,
        Missions,
        Name,
        Recent,
        Element,
    }

    readonly SortQuickPlay<QuickPlaySongDataListItem> sort;
    readonly ComparisonList<QuickPlaySongDataListItem>[] comparisons;
    readonly List<QuickPlaySongDataListItem> unlocked = [];
    readonly List<QuickPlaySongDataListItem> locked = [];

    /// <param name="history">The songs that were played, the last one first.</param>
    public SongList(IEnumerable<QuickPlaySongData> songs, IReadOnlyList<int> history)
    {
        foreach (var song in songs)
            (song.IsUnlocked ? unlocked : locked).Add(new(song));
        locked.Sort(static (a, b) => a.Data.SongBase.Song.Sequence.CompareTo(b.Data.SongBase.Song.Sequence));

        Dictionary<int, int> historyPositions = [];
        foreach (int songId in history)
            historyPositions.TryAdd(songId, historyPositions.Count);
        sort = new()
        {
            GetSongSequence = static item => item.Data.SongBase.Song.Sequence,
            GetSongMissionClearRate = static item => item.Data.MissionClearRate,
            GetSongName = static item => item.Data.SongBase.Song.Name,
            GetSongHistorySeq = item => historyPositions.GetValueOrDefault(item.SongId, int.MaxValue),
            GetSongElement = static item => (int)item.Data.SongBase.Song.Element,
        };
        comparisons =
        [
            sort.CreateComparisonOrderBySongSequence(),
            sort.CreateComparisonOrderBySongMissionClearRate(),
            sort.CreateComparisonOrderBySongName(),
            sort.CreateComparisonOrderByHistorySeq(),
            sort.CreateComparisonOrderBySongElement(),
        ];
    }

    public IReadOnlyList<QuickPlaySongDataListItem> Unlocked => unlocked;
    public IReadOnlyList<QuickPlaySongDataListItem> Locked => locked;

    /// <summary>A choice that isn't one counts as the first.</summary>
    public static SortCriterion ToSortCriterion(int stored) =>
        Enum.IsDefined((SortCriterion)stored) ? (SortCriterion)stored : SortCriterion.Sequence;

    public void Sort(SortCriterion criterion, SortOrder.OrderType order)
    {
        sort.order = order;
        comparisons[(int)criterion].Sort(unlocked);
    }
}
