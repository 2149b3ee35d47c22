namespace Velmora;

// One load after the other in each channel.
partial class VL2AudioPlayer
{
    static readonly bool[] loading = new bool[mixingGroups.Length];

    /// <summary>
    /// The newest request of each channel that loads something else, and whom to tell when a newer one comes.
    /// </summary>
    static readonly (Action Begin, Action? Refuse)?[] waiting = new (Action, Action?)?[mixingGroups.Length];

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
        int number = (int)channel;
        WhenFree(
            number,
            () =>
            {
                loading[number] = true;
                Manager.LoadMusicAsync(
                    number,
                    bundlePath,
                    audioName,
                    loadType,
                    _ => Answer(onLoadCompleteCallback),
                    _ => Answer(onLoadFailCallback)
                );
            },
            () => onLoadFailCallback?.Invoke(number)
        );

        void Answer(Action<int>? answer)
        {
            loading[number] = false;
            var next = waiting[number];
            waiting[number] = null;
            (next == null ? answer : onLoadFailCallback)?.Invoke(number);
            if (next is var (begin, refuse))
                WhenFree(number, begin, refuse);
        }
    }

    static void WhenFree(int channel, Action begin, Action? refuse)
    {
        if (!loading[channel])
        {
            begin();
            return;
        }
        var older = waiting[channel];
        waiting[channel] = (begin, refuse);
        older?.Refuse?.Invoke();
    }

    /// <summary>Nobody wants any more what waits for the channel.</summary>
    static void DropWaiting(int channel)
    {
        var older = waiting[channel];
        waiting[channel] = null;
        older?.Refuse?.Invoke();
    }
}
