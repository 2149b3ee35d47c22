namespace Velmora;

// One load after the other in each channel.
partial class VL2AudioPlayer
{
    static readonly bool[] isLoading = new bool[mixingGroups.Length];

    /// <summary>
    /// The newest request of each channel that loads something else, and whom to tell when a newer one comes.
    /// </summary>
    static readonly (Action Begin, Action? Refuse)?[] pendingLoads = new (Action, Action?)?[mixingGroups.Length];

    /// <summary>
    /// Loads music into a channel. One of the two callbacks comes, once, with the channel.
    /// Of the requests that come while it loads, the newest is loaded next; all others, the running one too, have
    /// failed.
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
            (next == null ? callback : onLoadFailCallback)?.Invoke(index);
            if (next is var (start, cancelled))
                RunWhenFree(index, start, cancelled);
        }
    }

    static void RunWhenFree(int channel, Action start, Action? cancelled)
    {
        if (!isLoading[channel])
        {
            start();
            return;
        }
        var replaced = pendingLoads[channel];
        pendingLoads[channel] = (start, cancelled);
        replaced?.Refuse?.Invoke();
    }

    /// <summary>Nobody wants any more what waits for the channel.</summary>
    static void CancelPendingLoad(int channel)
    {
        var replaced = pendingLoads[channel];
        pendingLoads[channel] = null;
        replaced?.Refuse?.Invoke();
    }
}
