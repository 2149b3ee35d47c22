using Velmora.Data;

namespace Velmora;

/// <summary>Brings the files of this machine up to date when the game starts.</summary>
public sealed partial class Patcher
{
    /// <summary>Names the folder of the resources; no path is right before.</summary>
    public static void SetupDocumentPath() => PathHelper.DocumentSubPath = "/vl2_res";
}
