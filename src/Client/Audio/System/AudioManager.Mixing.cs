namespace Velmora;

// Configuration and volumes of the music channels.
partial class AudioManager
{
    const int MixingGroupCount = 8;

    readonly float[] mixingGroupVolumes = [.. Enumerable.Repeat(1f, MixingGroupCount)];

    /// <summary>Sets the number of music channels. Has no effect after <see cref="Initialize"/>.</summary>
    public void SetMusicChannelCount(int count)
    {
        if (!initialized)
            musicChannels = [.. Enumerable.Range(0, count).Select(static _ => new MusicChannel())];
    }

    /// <summary>Selects the driver of a music channel. Has no effect after <see cref="Initialize"/>.</summary>
    public void SetMusicChannelDriver(int channel, AudioDriverType driverType)
    {
        if (!initialized && FindChannel(channel) is { } target)
            target.DriverType = driverType;
    }

    public void SetChannelMixingGroup(int channel, int mixGroup)
    {
        if (mixGroup is < 0 or >= MixingGroupCount || FindChannel(channel) is not { } target)
            return;
        target.MixGroup = mixGroup;
        UpdateChannelVolume(target);
    }

    /// <summary>
    /// Sets the volume of a mixing group. Channels that are playing change immediately, and the others when they next
    /// play.
    /// </summary>
    public void SetMixingGroupVolume(int mixGroup, float volume)
    {
        if (mixGroup is < 0 or >= MixingGroupCount)
            return;
        mixingGroupVolumes[mixGroup] = volume;
        foreach (var channel in musicChannels)
            UpdateChannelVolume(channel);
    }

    internal float GetMixingGroupVolume(int mixGroup) => mixingGroupVolumes[mixGroup];

    /// <summary>
    /// Sets the volume of a channel. It applies immediately, but without the volume of the mixing group until that is
    /// set or the channel plays again.
    /// </summary>
    public void SetMusicVolume(int channel, float volume)
    {
        if (FindChannel(channel) is not { } target)
            return;
        target.ChannelVolume = volume;
        GetMusicDriver(target).SetVolume(target.MusicHandle, volume);
    }

    float GetVolume(MusicChannel channel) => channel.ChannelVolume * mixingGroupVolumes[channel.MixGroup];

    void UpdateChannelVolume(MusicChannel channel)
    {
        if (GetMusicDriver(channel).IsPlaying(channel.MusicHandle))
            GetMusicDriver(channel).SetVolume(channel.MusicHandle, GetVolume(channel));
    }
}
