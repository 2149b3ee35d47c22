namespace Velmora;

/// <summary>What the patcher is at.</summary>
public enum PatchProgressMessageType
{
    CheckingVersion,
    Installing,
    LatestVersion,
    UpdatingResource,
    UpdateComplete,
    LoadingResource,
}

/// <summary>Shows the player how the patch goes, and asks before much is fetched.</summary>
public interface IPatchReporter
{
    void OnPatchSuccess();

    /// <summary>May come more than once; the patch is over then.</summary>
    void OnPatchError(PatchSystem.ErrorType errorType);

    /// <summary>From 0 to 1, of what the last message told.</summary>
    void OnPatchProgress(float progress);
    void OnPatchMessage(PatchProgressMessageType messageType, int step);

    /// <summary>All files are ready.</summary>
    void OnPatchComplete();

    /// <summary>Calls back with true to begin, or with false to leave the game.</summary>
    void ShowStartPatchPopup(long downloadBytes, Action<bool> callback);
}
