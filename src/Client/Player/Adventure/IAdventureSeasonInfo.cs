namespace Velmora;

/// <summary>When an adventure runs, by the server's clock.</summary>
public interface IAdventureSeasonInfo
{
    int SeasonID { get; }
    DateTime StartDate { get; }
    DateTime EndDate { get; }
    bool WillBeOpen { get; }
    bool IsClosed { get; }
    bool IsOpen { get; }

    /// <summary>There is no end to wait for.</summary>
    bool IsOpenPermanently { get; }

    /// <summary>Seconds until it closes; 0 when it is not open.</summary>
    int GetRemainTime();

    /// <summary>Seconds until it opens; -1 when it is open or over.</summary>
    int GetRemainTimeToOpen();
}
