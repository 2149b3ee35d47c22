using Orrik.Host;

namespace Velmora;

/// <summary>Fetches single files while the game runs, and says where its tables come from.</summary>
public sealed partial class DownloadManager : Component
{
    public static DownloadManager? Inst { get; private set; }

    /// <summary>The game patches itself and reads what it fetched. Off only when a developer starts it on the tables that people edit.</summary>
    public bool m_useDownloadSystem { get; set; } = true;

    protected override void Created() => Inst = this;
}
