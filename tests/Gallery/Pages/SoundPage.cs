/*
 * Plays effects, music and voices through VL2AudioPlayer and measures how far a song drifts from
 * the clock. Created chooses between generated content and tones that it writes itself, redirects
 * Platform.Resources there, and only then mounts the voices, starts the player and loads music.
 * Frame drives the player and refreshes the figures, which depend on the start time that PlaySong
 * records. Each ChannelControls operates one music channel. Destroyed puts the global state back
 * and deletes the tones.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// All sound effects, the music channels, a voice that makes the lobby music quieter, and a comparison of the position
/// in a song with the clock.
/// </summary>
public sealed class SoundPage : Page
{
    const float EffectsWidth = 890;
    const float SideWidth = 910;
    const string LobbyMusic = "BGM/bgm_mainmenu";
    const string PreviewMusic = "Preview/CN/tide_of_gold";
    const string SongMusic = "Music/CN/higher_than_night";
    const string VoiceLine = "Voice/line";
    const string StoryVoices = "Voice/CN/Scenario/prologue.fpk";

    /// <summary>
    /// Taken on construction, before Created replaces the global value. SampleFolder is derived
    /// from it too, so its path stays the same after the replacement.
    /// </summary>
    readonly Resources originalResources = Platform.Resources;
    readonly VoiceController voice = new();
    readonly Label state = new()
    {
        Size = Theme.FontSizes.Smallest,
        Color = Theme.SecondaryTextColor,
        Width = 680,
        Height = 80,
        Overflow = Overflow.GrowVertically,
        Align = TextAlign.Left,
    };
    readonly Label song = Number();
    readonly Label clock = Number();
    readonly Label difference = Number();
    /// <summary>
    /// One entry for each enum value, in the order of Enum.GetValues. Created and PlaySong pick
    /// entries by index, so a change to the enum can move the music to other channels. Entry 3 has
    /// to be the channel that GetInGameBGMSec reads.
    /// </summary>
    readonly ChannelControls[] channels =
    [
        .. Enum.GetValues<VL2MusicChannelType>().Select(static channel => new ChannelControls(channel)),
    ];

    /// <summary>
    /// Prefix for the paths of songs and voices that the game downloads. Empty if the content has not been generated
    /// yet.
    /// </summary>
    string downloadPrefix = "";

    /// <summary>ID of the mounted pack with the voices of a story. Negative if there is none.</summary>
    int storyPack = -1;
    /// <summary>
    /// Value of Clock.RealTime when the song began, shared by PlaySong, Frame and Check.
    /// </summary>
    double started;

    string SampleFolder => Path.Combine(originalResources.PlayerFolder, "sound-page");

    /// <summary>
    /// Leaves time for the music to load and start, which Check relies on.
    /// </summary>
    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build() =>
        Object.With(
            Card(EffectsWidth, 984, SmallText("Effects"), Grid(5, 10, [.. SoundFiles.Effects.Select(Effect)]))
                .AtTopLeft(48, 48),
            Card(SideWidth, 640, SmallText("Channels: title, playback, position, volume"), Column(17, channels))
                .AtTopLeft(962, 48),
            Card(
                    SideWidth,
                    320,
                    SmallText("Position in the song, compared with the clock"),
                    Row(30, Figure("Song", song), Figure("Clock", clock), Figure("Difference", difference)),
                    Row(
                        20,
                        Button("Play the song", ButtonStyles.Primary).OnClick(PlaySong),
                        Button("Play a voice", ButtonStyles.Secondary).OnClick(PlayVoice)
                    )
                )
                .AtTopLeft(962, 712),
            state.AtTopLeft(240, 940)
        );

    protected override void Created()
    {
        Template.Create<RoutineTaskManager>(Object);
        string folder = Repository.GeneratedContent;
        // The folder with the effects tells whether content has been generated. If it has,
        // downloads are read through file addresses. If not, the prefix stays empty, and songs and
        // voices are found by their plain names among the tones.
        if (Directory.Exists(Path.Combine(folder, ContentFolders.BuiltInName, "SFX")))
            downloadPrefix = $"file://{folder}/{ContentFolders.ServedName}/{ContentFolders.PatchName}/";
        else
        {
            folder = SampleFolder;
            WriteTones(folder);
        }
        // Has to precede everything below that loads sounds.
        Platform.Resources = new FolderResources(folder, originalResources.PlayerFolder);
        storyPack = VirtualFileSystem.MountFpkFromUri(downloadPrefix + StoryVoices);
        VL2AudioPlayer.Init();
        state.Object.Add<AUDELDebugGUI>();
        channels[0].Load(LobbyMusic);
        channels[2].Load(downloadPrefix + PreviewMusic);
        PlaySong();
    }

    protected override void Frame()
    {
        VL2AudioPlayer.Update();
        voice.Update();
        double heard = VL2AudioPlayer.GetInGameBGMSec();
        double now = Clock.RealTime - started;
        song.Text = $"{heard:0.000}";
        clock.Text = $"{now:0.000}";
        // Positive if the song is behind: a clock at 3.250 and a song at 3.200 give 50 ms.
        difference.Text = $"{(now - heard) * 1000:0} ms";
    }

    protected override void Destroyed()
    {
        // The player stops before the pack is unmounted and the files it plays from are deleted.
        VL2AudioPlayer.Cleanup();
        VirtualFileSystem.UnmountFpk(storyPack);
        Platform.Resources = originalResources;
        if (Directory.Exists(SampleFolder))
            Directory.Delete(SampleFolder, recursive: true);
    }

    /// <summary>The song is in time with the clock, even without a sound device.</summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.True(VL2AudioPlayer.IsPlayingInGameBGM());
        // The song may be up to 100 ms late but only 1 ms early. Two seconds after the start,
        // 1.900 to 2.001 passes.
        Assert.InRange(
            VL2AudioPlayer.GetInGameBGMSec(),
            Clock.RealTime - started - 0.1,
            Clock.RealTime - started + 0.001
        );
        // The lobby music has to keep playing on its own channel beside the song.
        Assert.True(VL2AudioPlayer.IsPlayingBGM(VL2MusicChannelType.OutgameBgm1));
    }

    void PlaySong()
    {
        // Set now so that the figures have a starting point while the song loads, and again once
        // it plays, so that the loading time doesn't count as a difference.
        started = Clock.RealTime;
        channels[3].Load(downloadPrefix + SongMusic, () => started = Clock.RealTime);
    }

    /// <summary>
    /// Plays a line from the mounted story pack, or the single voice file if no pack could be
    /// mounted.
    /// </summary>
    void PlayVoice()
    {
        const int greeting = 2;
        if (storyPack >= 0)
            voice.Play(storyPack, greeting);
        else
            voice.LoadAndPlay(VoiceLine, null, null);
    }

    /// <summary>
    /// The label is the key without its first four characters, so SFX_A_B would become "A B". A key
    /// shorter than that would throw.
    /// </summary>
    static Widget Effect(eSoundList key)
    {
        const float width = 158;
        const float height = 78;
        var text = new Label(key.ToString()["SFX_".Length..].Replace('_', ' '))
        {
            Size = Theme.FontSizes.Smallest,
            Color = Theme.TextColor,
            Width = width - 12,
            Overflow = Overflow.GrowVertically,
        };
        var plate = new Shape(width, height, Theme.BoxColor, Theme.Cards.BoxRadius).With(text);
        var trigger = plate.Object.Add<Trigger>();
        // Reacts to the press instead of a whole click, so the sound starts at once. The plate
        // stays highlighted until the release.
        trigger.Pressed.Add(() =>
        {
            VL2AudioPlayer.Play(key);
            plate.Fill = Theme.LineColor;
        });
        trigger.Released.Add(() => plate.Fill = Theme.BoxColor);
        return plate;
    }

    static Column Figure(string name, Label number) => Column(2, SmallText(name), Stack(number).Sized(240, 60));

    static Label Number() => Title("0.000");

    /// <summary>Writes a tone for each sound. Used when the content has not been generated yet.</summary>
    static void WriteTones(string folder)
    {
        // Names from SoundFiles.Find have to begin with "SFX/", or CreateTone makes 20 seconds of
        // music for them.
        var effects = SoundFiles.Effects.Select(static key => SoundFiles.Find(key)!);
        foreach (string name in (string[])[.. effects, LobbyMusic, PreviewMusic, SongMusic, VoiceLine])
        {
            string file = Path.Combine(folder, ContentFolders.BuiltInName, name + ".wav");
            // Names contain folders, such as "BGM" in the lobby music, which have to exist before
            // the file is written.
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, WavWriter.ToArray(CreateTone(name), 1));
        }
    }

    /// <summary>
    /// Creates a tone that fades out and starts again twice per second. Its pitch depends on the name. Tones for music
    /// last 20 seconds, those for effects a fraction of one.
    /// </summary>
    static short[] CreateTone(string name)
    {
        bool isEffect = name.StartsWith("SFX/", StringComparison.Ordinal);
        // The sum of the letters selects one of 24 semitones from 220 Hz upwards: remainder 0
        // gives 220 Hz, 12 gives 440 Hz and 23 about 831 Hz. Different names can share a pitch.
        double phasePerSample =
            Math.Tau * 220 * Math.Pow(2, name.Sum(static letter => letter) % 24 / 12.0) / ISoundDevice.Rate;
        var samples = new short[isEffect ? 7_200 : 20 * ISoundDevice.Rate];
        for (int i = 0; i < samples.Length; i++)
        {
            // Runs from 0 to just under 0.5 and then starts over, which makes the two beats per
            // second.
            double secondsSinceBeat = i % (ISoundDevice.Rate / 2) / (double)ISoundDevice.Rate;
            // The other factors never exceed 1 in size, so the peak of 9,000 fits into a short. A
            // quarter of a second into a beat, the fade leaves about 5 percent. The last factor
            // raises the volume from zero within 2 ms, so that a beat doesn't start with a click.
            samples[i] = (short)(
                9_000
                * Math.Sin(i * phasePerSample)
                * Math.Exp(-12 * secondsSinceBeat)
                * Math.Min(1, secondsSinceBeat * 500)
            );
        }
        return samples;
    }

    /// <summary>A music channel with all its controls.</summary>
    sealed class ChannelControls : Column
    {
        readonly VL2MusicChannelType channel;
        readonly Label title = Text("Nothing", Theme.FontSizes.Tab);
        readonly Label time = SmallText("0.0 s");
        readonly VL2ButtonDirection play = Button("Play", width: 130, height: 60);
        readonly Slider position = Slider(300);
        readonly Slider volume = Slider(140, 1);
        /// <summary>
        /// True from the press on the position slider until its release. Meanwhile Frame doesn't
        /// move the slider, which would otherwise be pulled away from the pointer.
        /// </summary>
        bool isSeeking;

        public ChannelControls(VL2MusicChannelType channel)
        {
            this.channel = channel;
            Gap = 4;
            Align = Align.Start;
            play.Clicked.Add(TogglePlayback);
            position.Object.GetOrAdd<Trigger>().Pressed.Add(() => isSeeking = true);
            position.Released.Add(Seek);
            volume.Changed.Add(() => VL2AudioPlayer.SetVolume(channel, volume.Value));
            this.With(
                Row(16, SmallText($"{channel}"), title),
                Row(
                    34,
                    play,
                    position,
                    Stack(time).Sized(90, 40),
                    new Icon("vocal", 28, Theme.SecondaryTextColor),
                    volume
                )
            );
        }

        /// <summary>
        /// AudioManager takes the channel as a number, VL2AudioPlayer as the enum value.
        /// </summary>
        int ChannelIndex => (int)channel;

        /// <summary>
        /// The callback runs after playback has been started, so PlaySong can take the time in it.
        /// If loading fails, the title says so and the callback isn't called.
        /// </summary>
        public void Load(string name, Action? loaded = null) =>
            VL2AudioPlayer.LoadMusicAsync(
                channel,
                name,
                name,
                AudioLoadType.Normal,
                _ =>
                {
                    title.Text = Path.GetFileName(name);
                    AudioManager.Instance.PlayMusic(ChannelIndex, looping: channel != VL2MusicChannelType.IngameBgm, 0);
                    loaded?.Invoke();
                },
                _ => title.Text = $"{Path.GetFileName(name)} can't be played"
            );

        protected override void Frame()
        {
            // Polled instead of set on a click, so the text is also right when the music ends by
            // itself.
            play.Text = VL2AudioPlayer.IsPlayingBGM(channel) ? "Pause" : "Play";
            time.Text = $"{VL2AudioPlayer.GetBGMPlayPosition(channel):0.0} s";
            if (!isSeeking)
                position.Set(VL2AudioPlayer.GetBGMNormalizedPosition(channel), notify: false);
        }

        /// <summary>
        /// Playing music is paused, paused music continues where it was, and in any other state the
        /// channel's music is started.
        /// </summary>
        void TogglePlayback()
        {
            if (VL2AudioPlayer.IsPlayingBGM(channel))
                VL2AudioPlayer.PauseBGM(channel);
            else if (AudioManager.Instance.IsPaused(ChannelIndex))
                VL2AudioPlayer.ResumeBGM(channel);
            else
                AudioManager.Instance.PlayMusic(ChannelIndex, looping: true, 0);
        }

        void Seek()
        {
            // Cleared before the early return, so that the slider follows the music again in
            // either case.
            isSeeking = false;
            float progress = VL2AudioPlayer.GetBGMNormalizedPosition(channel);
            if (progress <= 0)
                return;
            // The length is derived from the position and the progress: 30 s at 0.25 means 120 s,
            // so a slider at 0.5 seeks to 60 s. A progress of zero has no such result, which is
            // why the method returns above.
            var length = VL2AudioPlayer.GetBGMPlayPosition(channel) / progress;
            AudioManager.Instance.SeekMusic(ChannelIndex, length * position.Value);
        }
    }
}
