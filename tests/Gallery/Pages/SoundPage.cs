using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Every effect, the five channels of music, a voice that the lobby's music gives way to, and the song beside the
/// clock.
/// </summary>
public sealed class SoundPage : Page
{
    const float EffectsWidth = 890;
    const float SideWidth = 910;
    const string Lobby = "BGM/bgm_mainmenu";
    const string Preview = "Preview/CN/tide_of_gold";
    const string Song = "Music/CN/higher_than_night";
    const string Line = "Voice/line";
    const string Story = "Voice/CN/Scenario/prologue.fpk";

    readonly Resources usual = Machine.Resources;
    readonly VoiceController voice = new();
    readonly Label state = new()
    {
        Size = Theme.Text.Smallest,
        Color = Theme.SoftInk,
        Width = 680,
        Height = 80,
        Overflow = Overflow.GrowDown,
        Align = TextAlign.Left,
    };
    readonly Label song = Number();
    readonly Label clock = Number();
    readonly Label difference = Number();
    readonly ChannelLine[] lines =
    [
        .. Enum.GetValues<VL2MusicChannelType>().Select(static channel => new ChannelLine(channel)),
    ];
    string songs = ""; // what stands before the names of songs
    int story = -1; // the pack of a story's voices
    double started;

    string Samples => Path.Combine(usual.PlayerFolder, "sound-page");

    protected internal override double Seconds => 2;

    protected override void Build() =>
        Object.With(
            Card(EffectsWidth, 984, Small("Effects"), Grid(5, 10, [.. SoundFiles.Effects.Select(Effect)])).From(48, 48),
            Card(SideWidth, 640, Small("Channels: title, play, place, volume"), Column(17, lines)).From(962, 48),
            Card(
                    SideWidth,
                    320,
                    Small("What is heard of the song, and the clock"),
                    Row(30, Figure("Song", song), Figure("Clock", clock), Figure("Apart", difference)),
                    Row(20, Button("Play the song", Look.Go).Then(PlaySong), Button("Say a line", Look.Cool).Then(Say))
                )
                .From(962, 712),
            state.From(240, 940)
        );

    protected override void Created()
    {
        Template.Create<RoutineTaskManager>(Object);
        string made = Repository.Made;
        if (Directory.Exists(Path.Combine(made, ContentFolders.BuiltInName, "SFX")))
            songs = $"file://{made}/{ContentFolders.ServedName}/{ContentFolders.PatchName}/";
        else
            WriteTones(made = Samples);
        Machine.Resources = new FolderResources(made, usual.PlayerFolder);
        story = VirtualFileSystem.MountFpkFromUri(songs + Story);
        VL2AudioPlayer.Init();
        state.Object.Add<AUDELDebugGUI>();
        lines[0].Load(Lobby);
        lines[2].Load(songs + Preview);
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
        difference.Text = $"{(now - heard) * 1000:0} ms";
    }

    protected override void Destroyed()
    {
        VL2AudioPlayer.Cleanup();
        VirtualFileSystem.UnmountFpk(story);
        Machine.Resources = usual;
        if (Directory.Exists(Samples))
            Directory.Delete(Samples, recursive: true);
    }

    /// <summary>Without a sound device the song goes on, too.</summary>
    protected internal override void Check(Pixels pixels)
    {
        Assert.True(VL2AudioPlayer.IsPlayingInGameBGM());
        Assert.InRange(
            VL2AudioPlayer.GetInGameBGMSec(),
            Clock.RealTime - started - 0.1,
            Clock.RealTime - started + 0.001
        );
        Assert.True(VL2AudioPlayer.IsPlayingBGM(VL2MusicChannelType.OutgameBgm1));
    }

    void PlaySong()
    {
        started = Clock.RealTime;
        lines[3].Load(songs + Song, () => started = Clock.RealTime);
    }

    void Say()
    {
        const int greeting = 2;
        if (story >= 0)
            voice.Play(story, greeting);
        else
            voice.LoadAndPlay(Line, null, null);
    }

    static Widget Effect(eSoundList key)
    {
        const float width = 158;
        const float height = 78;
        var text = new Label(key.ToString()["SFX_".Length..].Replace('_', ' '))
        {
            Size = Theme.Text.Smallest,
            Color = Theme.Ink,
            Width = width - 12,
            Overflow = Overflow.GrowDown,
        };
        var plate = new Shape(width, height, Theme.Box, Theme.Cards.BoxRadius).With(text);
        var trigger = plate.Object.Add<Trigger>();
        trigger.Pressed.Add(() =>
        {
            VL2AudioPlayer.Play(key);
            plate.Fill = Theme.Line;
        });
        trigger.Released.Add(() => plate.Fill = Theme.Box);
        return plate;
    }

    static Column Figure(string name, Label number) => Column(2, Small(name), Stack(number).Sized(240, 60));

    static Label Number() => Title("0.000");

    /// <summary>A tone for each name, where the content has not been made yet.</summary>
    static void WriteTones(string folder)
    {
        foreach (
            string name in (string[])
                [.. SoundFiles.Effects.Select(static key => SoundFiles.Find(key)!), Lobby, Preview, Song, Line]
        )
        {
            string file = Path.Combine(folder, ContentFolders.BuiltInName, name + ".wav");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, WavWriter.ToArray(Tone(name), 1));
        }
    }

    static short[] Tone(string name)
    {
        bool effect = name.StartsWith("SFX/");
        double turn = Math.Tau * 220 * Math.Pow(2, name.Sum(static letter => letter) % 24 / 12.0) / ISoundDevice.Rate;
        var samples = new short[effect ? 7_200 : 20 * ISoundDevice.Rate];
        for (int i = 0; i < samples.Length; i++)
        {
            double beat = i % (ISoundDevice.Rate / 2) / (double)ISoundDevice.Rate;
            samples[i] = (short)(9_000 * Math.Sin(i * turn) * Math.Exp(-12 * beat) * Math.Min(1, beat * 500));
        }
        return samples;
    }

    /// <summary>One channel of music and all that can be done to it.</summary>
    sealed class ChannelLine : Column
    {
        readonly VL2MusicChannelType channel;
        readonly Label title = Text("Nothing", Theme.Text.Tab);
        readonly Label time = Small("0.0 s");
        readonly VL2ButtonDirection play = Button("Play", width: 130, height: 60);
        readonly Slider place = Slider(300);
        readonly Slider volume = Slider(140, 1);
        bool held;

        public ChannelLine(VL2MusicChannelType channel)
        {
            this.channel = channel;
            Gap = 4;
            Align = Align.Start;
            play.Clicked.Add(Switch);
            place.Object.Need<Trigger>().Pressed.Add(() => held = true);
            place.Released.Add(Seek);
            volume.Changed.Add(() => VL2AudioPlayer.SetVolume(channel, volume.Value));
            this.With(
                Row(16, Small($"{channel}"), title),
                Row(34, play, place, Stack(time).Sized(90, 40), new Icon("vocal", 28, Theme.SoftInk), volume)
            );
        }

        int Number => (int)channel;

        public void Load(string name, Action? then = null) =>
            VL2AudioPlayer.LoadMusicAsync(
                channel,
                name,
                name,
                AudioLoadType.Normal,
                _ =>
                {
                    title.Text = Path.GetFileName(name);
                    AudioManager.Instance.PlayMusic(Number, looping: channel != VL2MusicChannelType.IngameBgm, 0);
                    then?.Invoke();
                },
                _ => title.Text = $"{Path.GetFileName(name)} can't be played"
            );

        protected override void Frame()
        {
            play.Text = VL2AudioPlayer.IsPlayingBGM(channel) ? "Pause" : "Play";
            time.Text = $"{VL2AudioPlayer.GetBGMPlayPosition(channel):0.0} s";
            if (!held)
                place.Set(VL2AudioPlayer.GetBGMNormalizedPosition(channel), tell: false);
        }

        void Switch()
        {
            if (VL2AudioPlayer.IsPlayingBGM(channel))
                VL2AudioPlayer.PauseBGM(channel);
            else if (AudioManager.Instance.IsPaused(Number))
                VL2AudioPlayer.ResumeBGM(channel);
            else
                AudioManager.Instance.PlayMusic(Number, looping: true, 0);
        }

        void Seek()
        {
            held = false;
            float share = VL2AudioPlayer.GetBGMNormalizedPosition(channel);
            if (share > 0)
                AudioManager.Instance.SeekMusic(
                    Number,
                    VL2AudioPlayer.GetBGMPlayPosition(channel) / share * place.Value
                );
        }
    }
}
