namespace Velmora;

/// <summary>Steps of the patcher that are shown to the player.</summary>
public enum PatchProgressMessageType
{
    CheckingVersion,
    Installing,
    LatestVersion,
    UpdatingResource,
    UpdateComplete,
    LoadingResource,
}

/// <summary>Informs the player about the progress of an update, and asks before anything is downloaded.</summary>
public interface IPatchReporter
{
    /// <summary>Called when an update has been downloaded. Not called if there was nothing to update.</summary>
    void OnPatchSuccess();

    /// <summary>Called when the update has failed and does not continue. May be called several times.</summary>
    void OnPatchError(PatchSystem.ErrorType errorType);

    /// <summary>Called with the progress of the latest reported step, from 0 to 1.</summary>
    void OnPatchProgress(float progress);

    /// <summary>Called when a step begins.</summary>
    /// <param name="step">
    /// The number of the step for <see cref="PatchProgressMessageType.CheckingVersion"/>, otherwise 0.
    /// </param>
    void OnPatchMessage(PatchProgressMessageType messageType, int step);

    /// <summary>Called when all files are up to date.</summary>
    void OnPatchComplete();

    /// <summary>Asks the player whether to download an update.</summary>
    /// <param name="callback">Must be called with true to start the download, or with false to quit the game.</param>
    void ShowStartPatchPopup(long downloadBytes, Action<bool> callback);
}
