using Orrik.Host;

namespace Velmora;

/// <summary>A letter on a star's wall.</summary>
/// <param name="DataIndex">Its place, from 1; 0 for the player's own.</param>
/// <param name="CharacterData">The star by which its writer shows himself.</param>
public sealed record PenpalData(int DataIndex, int PenpalId, CharacterData? CharacterData, string NickName, string Message, bool AlreadyReported = false);

/// <summary>The writer of a letter as a small figure; a touch opens the letter.</summary>
public sealed partial class SweetPenpalRenderer : Component
{
    PenpalData? data;

    /// <summary>Gets the letter's number after a touch.</summary>
    public Action<int>? ClickAction { get; set; }
    public Action<PenpalData>? ReportAction { get; set; }

    public static SweetPenpalRenderer CreateInstance(Action<int> click, Action<PenpalData> report) => new() { ClickAction = click, ReportAction = report };

    public void Init(PenpalData letter) => data = letter;
    public void SetReportButton(bool enabled) { }

    /// <summary>Above all others, or back in its row.</summary>
    public void SetRenderQueue(bool raised) { }
}
