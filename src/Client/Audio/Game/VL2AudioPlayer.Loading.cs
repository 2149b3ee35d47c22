namespace Velmora;

// Loading of music. Each channel loads one file at a time.
partial class VL2AudioPlayer
{
    /// <summary>Whether each channel is loading music.</summary>
    static readonly bool[] isLoading = new bool[mixingGroups.Length];

    /// <summary>
    /// The action to run when a channel has finished loading, and the callback for the case that another one replaces
    /// it. Null for channels that nothing waits for.
    /// </summary>
    static readonly (Action Start, Action? Canceled)?[] pendingLoads = new (Action, Action?)?[mixingGroups.Length];

    /// <summary>
    /// Loads music into a channel. Calls exactly one of the two callbacks, once, with the index of the channel. If
    /// further requests arrive while a channel is loading, only the latest one is executed afterwards. All others fail,
    /// including the one that was loading.
    /// </summary>
    public static void LoadMusicAsync(
        VL2MusicChannelType channel,
        string bundlePath,
        string audioName,
        AudioLoadType loadType,
        Action<int>? onLoadCompleteCallback,
        Action<int>? onLoadFailCallback
    )
    {
        int index = (int)channel;
        RunWhenFree(
            index,
            () =>
            {
                isLoading[index] = true;
                Manager.LoadMusicAsync(
                    index,
                    bundlePath,
                    audioName,
                    loadType,
                    _ => Complete(onLoadCompleteCallback),
                    _ => Complete(onLoadFailCallback)
                );
            },
            () => onLoadFailCallback?.Invoke(index)
        );

        void Complete(Action<int>? callback)
        {
            isLoading[index] = false;
            var next = pendingLoads[index];
            pendingLoads[index] = null;
            // The music is not needed anymore if there is a newer request.
            if (next != null)
                callback = onLoadFailCallback;
            callback?.Invoke(index);
            if (next is { } waiting)
                RunWhenFree(index, waiting.Start, waiting.Canceled);
        }
    }

    /// <summary>
    /// Runs an action when the channel is not loading. Replaces the action that is waiting for the channel.
    /// </summary>
    static void RunWhenFree(int channel, Action start, Action? canceled)
    {
        if (!isLoading[channel])
        {
            start();
            return;
        }
        var replaced = pendingLoads[channel];
        pendingLoads[channel] = (start, canceled);
        replaced?.Canceled?.Invoke();
    }

    /// <summary>Cancels the action that is waiting for the channel.</summary>
    static void CancelPendingLoad(int channel)
    {
        var replaced = pendingLoads[channel];
        pendingLoads[channel] = null;
        replaced?.Canceled?.Invoke();
    }
}
