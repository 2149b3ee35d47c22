using Orrik.Foundation;

namespace Velmora;

/// <summary>The data of a row in the song list.</summary>
public sealed class QuickPlaySongDataListItem(QuickPlaySongData data) : IReuseCellData
{
    public int Index { get; set; }
    public QuickPlaySongData Data => data;
    public int SongId => data.SongBase.Song.SongId;
}

/// <summary>
/// The songs of a song list. Unlocked songs come first and can be sorted by the player. Locked songs always have the
/// order of the tables.
/// </summary>
public sealed class SongList
{
    /// <summary>
    /// The criteria by which the player can sort the list, in the order in which the screen offers them.
    /// </summary>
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

    /// <param name="history">IDs of the played songs, starting with the most recent one.</param>
    public SongList(IEnumerable<QuickPlaySongData> songs, IReadOnlyList<int> history)
    {
        foreach (var song in songs)
        {
            var list = song.IsUnlocked ? unlocked : locked;
            list.Add(new(song));
        }
        locked.Sort(static (a, b) => a.Data.SongBase.Song.Sequence.CompareTo(b.Data.SongBase.Song.Sequence));

        // The most recent song has the position 0.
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

    /// <summary>Converts a stored value. Invalid values become <see cref="SortCriterion.Sequence"/>.</summary>
    public static SortCriterion ToSortCriterion(int stored) =>
        Enum.IsDefined((SortCriterion)stored) ? (SortCriterion)stored : SortCriterion.Sequence;

    public void Sort(SortCriterion criterion, SortOrder.OrderType order)
    {
        sort.order = order;
        comparisons[(int)criterion].Sort(unlocked);
    }
}
