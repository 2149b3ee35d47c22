using Orrik.Foundation;

namespace Velmora;

/// <summary>Sorts costumes: those that the player owns come first.</summary>
public class SortCostumeAllListData<T> : RowSorter<T>
{
    public Func<T, bool>? GetHas { get; set; }
    public Func<T, int>? GetId { get; set; }

    public int CompareHas(T l, T r) => CompareInOrder(l, r, GetHas);

    public int CompareId(T l, T r) => CompareInReverseOrder(l, r, GetId);

    public ComparisonList<T> CreateComparisonOrderByHas() => new([CompareHas, CompareId]);
}

/// <summary>Sorts the themes of the costume shop: those that are on sale come first.</summary>
public class SortThemeListData<T> : RowSorter<T>
{
    public Func<T, bool>? GetExpired { get; set; }
    public Func<T, int>? GetId { get; set; }

    public int CompareExpired(T l, T r) => CompareInReverseOrder(l, r, GetExpired);

    public int CompareId(T l, T r) => CompareInOrder(l, r, GetId);

    public ComparisonList<T> CreateComparisonOrderByExpired() => new([CompareExpired, CompareId]);
}

/// <summary>Sorts friends. By default, those who have sent the player a gift come first.</summary>
public class SortFriendData<T> : RowSorter<T>
{
    public Func<T, bool>? GetIsOnline { get; set; }
    public Func<T, DateTime>? GetRegDate { get; set; }
    public Func<T, bool>? CanReceiveGift { get; set; }
    public Func<T, bool>? CanSendGift { get; set; }
    public Func<T, DateTime>? GetLastLogin { get; set; }

    public int CompareIsOnline(T l, T r) => CompareInOrder(l, r, GetIsOnline);

    public int CompareRegDate(T l, T r) => CompareInOrder(l, r, GetRegDate);

    public int CompareCanReceiveGift(T l, T r) => CompareInOrder(l, r, CanReceiveGift);

    public int CompareCanSendGift(T l, T r) => CompareInOrder(l, r, CanSendGift);

    public int CompareLastLogin(T l, T r) => CompareInOrder(l, r, GetLastLogin);

    public ComparisonList<T> CreateComparisonMyFriendDefaultOrder() =>
        new([CompareCanReceiveGift, CompareCanSendGift, CompareIsOnline, CompareLastLogin]);

    public ComparisonList<T> CreateComparisonOrderByIsOnline() =>
        new([CompareIsOnline, CompareLastLogin, CompareRegDate]);

    public ComparisonList<T> CreateComparisonOrderByRegDate() => new([CompareRegDate]);
}

/// <summary>Sorts the songs of the shop. Purchased ones come last in ascending and in descending order.</summary>
public class SortMusicShop<T> : RowSorter<T>
{
    public Func<T, bool>? GetMusicIsNew { get; set; }
    public Func<T, int>? GetShopSequence { get; set; }
    public Func<T, int>? GetSongSequence { get; set; }
    public Func<T, bool>? GetMusicIsPurchased { get; set; }

    public int CompareMusicIsNew(T l, T r) => CompareInReverseOrder(l, r, GetMusicIsNew);

    public int CompareSongSequence(T l, T r) => CompareInReverseOrder(l, r, GetSongSequence);

    public int CompareShopSequence(T l, T r) => CompareInReverseOrder(l, r, GetShopSequence);

    public int CompareMusicIsPurchased(T l, T r) => CompareAscending(l, r, GetMusicIsPurchased);

    public ComparisonList<T> CreateComparisonOrderBySongSequence() =>
        new([CompareMusicIsPurchased, CompareMusicIsNew, CompareShopSequence, CompareSongSequence]);
}

/// <summary>
/// Sorts missions: first those whose reward can be received, then open ones, then completed ones. The direction of the
/// sorter has no effect.
/// </summary>
public class SortQuest<T> : RowSorter<T>
{
    public Func<T, bool>? GetQuestComplete { get; set; }
    public Func<T, bool>? GetQuestCanReceive { get; set; }
    public Func<T, int>? GetQuestSequence { get; set; }

    public int CompareQuestComplete(T l, T r) => CompareAscending(l, r, GetQuestComplete);

    // The rows are swapped, so that true comes before false.
    public int CompareQuestCanReceive(T l, T r) => CompareAscending(r, l, GetQuestCanReceive);

    public int CompareQuestSequence(T l, T r) => CompareAscending(l, r, GetQuestSequence);

    public ComparisonList<T> CreateComparisonDefaultOrder() =>
        new([CompareQuestComplete, CompareQuestCanReceive, CompareQuestSequence]);
}

/// <summary>Sorts the player's songs.</summary>
public class SortQuickPlay<T> : RowSorter<T>
{
    public Func<T, bool>? GetSongIsNew { get; set; }
    public Func<T, int>? GetSongSequence { get; set; }
    public Func<T, string>? GetSongArtist { get; set; }
    public Func<T, string>? GetSongName { get; set; }
    public Func<T, float>? GetSongMissionClearRate { get; set; }
    public Func<T, int>? GetSongHistorySeq { get; set; }
    public Func<T, int>? GetSongElement { get; set; }

    /// <summary>
    /// Compares whether songs are new. New songs come first in ascending order, and last in descending order. Not used
    /// yet.
    /// </summary>
    public int CompareSongIsNew(T l, T r) => CompareInReverseOrder(l, r, GetSongIsNew);

    public int CompareSongSequence(T l, T r) => CompareInReverseOrder(l, r, GetSongSequence);

    public int CompareSongArtist(T l, T r) => CompareInOrder(l, r, GetSongArtist);

    public int CompareSongName(T l, T r) => CompareInOrder(l, r, GetSongName);

    public int CompareSongMissionClearRate(T l, T r) => CompareInOrder(l, r, GetSongMissionClearRate);

    public int CompareSongHistorySeq(T l, T r) => CompareAscending(l, r, GetSongHistorySeq);

    public int CompareSongElement(T l, T r) => CompareInOrder(l, r, GetSongElement);

    public ComparisonList<T> CreateComparisonOrderBySongSequence() => new([CompareSongSequence]);

    public ComparisonList<T> CreateComparisonOrderBySongArtist() => new([CompareSongArtist, CompareSongSequence]);

    public ComparisonList<T> CreateComparisonOrderBySongName() => new([CompareSongName, CompareSongSequence]);

    public ComparisonList<T> CreateComparisonOrderBySongMissionClearRate() =>
        new([CompareSongMissionClearRate, CompareSongSequence]);

    public ComparisonList<T> CreateComparisonOrderByHistorySeq() => new([CompareSongHistorySeq, CompareSongSequence]);

    public ComparisonList<T> CreateComparisonOrderBySongElement() => new([CompareSongElement, CompareSongSequence]);
}
