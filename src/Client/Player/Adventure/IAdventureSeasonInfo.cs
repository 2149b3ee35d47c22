namespace Velmora;

/// <summary>The period of an adventure season, in the server's time.</summary>
public interface IAdventureSeasonInfo
{
    int SeasonID { get; }
    DateTime StartDate { get; }
    DateTime EndDate { get; }
    bool WillBeOpen { get; }
    bool IsClosed { get; }
    bool IsOpen { get; }

    /// <summary>Whether the season has no end.</summary>
    bool IsOpenPermanently { get; }

    /// <summary>Returns the seconds until the season ends, or 0 if it is not open.</summary>
    int GetRemainTime();

    /// <summary>Returns the seconds until the season starts, or -1 if it has already started.</summary>
    int GetRemainTimeToOpen();
}
