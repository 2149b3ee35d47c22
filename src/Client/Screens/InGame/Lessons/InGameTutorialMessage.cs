using Orrik.Host;

namespace Velmora;

/// <summary>Explains something during a song.</summary>
public sealed partial class InGameTutorialMessage : Component
{
    public void SetMessage(int messageId) { }

    /// <summary>Fades out and goes.</summary>
    public void Close() => Object.Destroy();
}
