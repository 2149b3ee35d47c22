using Orrik.Host;

namespace Velmora;

/// <summary>A speech balloon with a tail that slides to who speaks.</summary>
public partial class ZQ2_DialogBallonActor : Component
{
    public enum BalloonTailType { None, Left, Right, Center }

    public void SetTailType(BalloonTailType type) { }
}
