using Orrik.Host;
using static Velmora.eSoundList;
using static Velmora.VL2MusicChannelType;

namespace Velmora.Tests;

public sealed class AudioPlayerTests : IDisposable
{
    const double Driver = 0.7; // the driver's own volume

    readonly SoundWorld world = new();
    readonly List<string> answers = [];

    public AudioPlayerTests()
    {
        foreach (var key in SoundFiles.Effects)
            world.Write($"{SoundFiles.Find(key)}.wav", seconds: 0.5, level: 1_000);
        world.Write("BGM/bgm_title.wav", seconds: 2, level: 2_000);
        world.Write("BGM/bgm_mainmenu.wav", seconds: 2, level: 4_000);
        world.Write("song.wav", seconds: 3, level: 8_000);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Every_key_has_the_file_that_the_content_brings()
    {
        Assert.Equal((18, 46), (SoundFiles.Music.Count, SoundFiles.Effects.Count));
        Assert.Equal("SFX/sfx_com_btn", SoundFiles.Find(SFX_Com_Btn));
        Assert.Equal("SFX/sfx_note_def_01", SoundFiles.Find(SFX_Note_def_1));
        Assert.Equal("BGM/Scenario/bgm_story04", SoundFiles.Find(BGM_Story04));
        Assert.Null(SoundFiles.Find(NARR_ingm_one));
        Assert.Null(SoundFiles.Find(None));
    }

    [Fact]
    public void The_same_effect_twice_in_a_moment_sounds_once()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.Play(SFX_Com_Btn);
        VL2AudioPlayer.Play(SFX_Com_Btn);
        Hear(0.1 * Driver);
        VL2AudioPlayer.Play(SFX_Com_Btn); // four frames later
        VL2AudioPlayer.Play(SFX_Com_Ok);
        Hear(0.3 * Driver);
    }

    [Fact]
    public void The_key_sound_has_its_own_switch_and_volume()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.Play(SFX_Note_def_1);
        Hear(0.1 * Driver * 0.5); // as stored for new players
        VL2AudioPlayer.SetActiveSFX(false, ingame: true);
        VL2AudioPlayer.Play(SFX_Note_def_1);
        Hear(0.1 * Driver * 0.5);
        world.Step(60);
        VL2AudioPlayer.SetActiveSFX(false, ingame: false);
        VL2AudioPlayer.SetActiveSFX(true, ingame: true);
        VL2AudioPlayer.SetVolume(1, ingameKey: true);
        VL2AudioPlayer.SetNoteSound(0); // loads it anew
        VL2AudioPlayer.Play(SFX_Com_Btn);
        VL2AudioPlayer.Play(SFX_Note_def_1);
        Hear(0.1 * Driver);
    }

    [Fact]
    public void A_title_that_plays_goes_on_and_the_newest_request_wins()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        Hear(0.2 * Driver);
        float position = VL2AudioPlayer.GetBGMPlayPosition(OutgameBgm1);
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        Assert.True(VL2AudioPlayer.GetBGMPlayPosition(OutgameBgm1) >= position);

        // Whole songs load beside the frames: the second request finds the channel busy, the third replaces it.
        Load("song", IngameBgm);
        Load("BGM/bgm_title", IngameBgm);
        Load("BGM/bgm_mainmenu", IngameBgm);
        world.StepUntil(() => answers.Count == 3);
        Assert.Equal(["BGM/bgm_title failed", "song failed", "BGM/bgm_mainmenu loaded"], answers);
        VL2AudioPlayer.PlayIngameBGM(0);
        Hear((0.2 + 0.4) * Driver);
    }

    [Fact]
    public void A_title_that_failed_is_tried_again()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Shop, OutgameBgm1);
        Hear(0);
        world.Write("BGM/bgm_shop.wav", seconds: 2, level: 3_000);
        VL2AudioPlayer.PlayBGM(BGM_Shop, OutgameBgm1);
        Hear(0.3 * Driver);
        VL2AudioPlayer.StopBGM(OutgameBgm1);
        Hear(0);
        VL2AudioPlayer.PlayBGM(BGM_Shop, OutgameBgm1);
        Hear(0.3 * Driver);
    }

    [Fact]
    public void Lobby_music_that_is_switched_off_stays_silent()
    {
        Machine.Preferences.SetInt("SETTING_LOBBY_BGM", 0);
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        VL2AudioPlayer.PlayBGMSync(SFX_Star_Exp_Charge, OutgameBgm2);
        Hear(0);
        VL2AudioPlayer.SetActiveBGM(true, ingame: false);
        VL2AudioPlayer.SetVolume(OutgameBgm1, 0.5f);
        Hear(0.2 * Driver * 0.5);
    }

    [Fact]
    public void An_effect_goes_on_as_music_on_the_second_channel_only()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGMSync(SFX_Star_Exp_Charge, OutgameBgm1);
        Hear(0);
        VL2AudioPlayer.PlayBGMSync(SFX_Star_Exp_Charge, OutgameBgm2);
        world.Step(100);
        Hear(0.1 * Driver);
        VL2AudioPlayer.StopBGM();
        Hear(0);
    }

    [Fact]
    public void A_preview_pauses_the_lobby()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        VL2AudioPlayer.LoadPreviewMusicAsync(
            PreviewBgm,
            "song",
            "song",
            _ => VL2AudioPlayer.PlayPreviewBGM("song"),
            null
        );
        world.StepUntil(() => VL2AudioPlayer.IsPreviewMusicLoaded("song"));
        Hear(0.8 * Driver);
        VL2AudioPlayer.StopPreviewBGM(resumeOutGameBgm: true);
        Hear(0.2 * Driver);
        Assert.False(VL2AudioPlayer.IsPreviewMusicLoaded("song"));
    }

    [Fact]
    public void A_stop_while_the_title_waits_or_loads_keeps_it_silent()
    {
        VL2AudioPlayer.Init();
        Load("song", OutgameBgm1);
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        VL2AudioPlayer.StopBGM();
        world.StepUntil(() => answers.Count == 1);
        Hear(0);
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        Hear(0.2 * Driver);
    }

    [Fact]
    public void A_device_reset_brings_all_back_once_after_two_seconds()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        int notices = 0;
        VL2AudioPlayer.RegisterDeviceResetHandler(() => notices++);
        world.Step(10);
        AUDEL.Instance.OnMediaServicesWereReset();
        AUDEL.Instance.OnMediaServicesWereReset();
        Assert.Equal(2, notices);
        world.Step(60);
        VL2AudioPlayer.Reset(); // too early
        Assert.True(VL2AudioPlayer.GetBGMPlayPosition(OutgameBgm1) > 1);
        world.Step(63);
        Assert.InRange(VL2AudioPlayer.GetBGMPlayPosition(OutgameBgm1), 0, 0.1);
        VL2AudioPlayer.Play(SFX_Com_Btn);
        Hear(0.3 * Driver);
    }

    void Load(string name, VL2MusicChannelType channel) =>
        VL2AudioPlayer.LoadMusicAsync(
            channel,
            name,
            name,
            AudioLoadType.Normal,
            _ => answers.Add($"{name} loaded"),
            _ => answers.Add($"{name} failed")
        );

    void Hear(double level)
    {
        world.Step(4);
        Assert.Equal(level, world.Level, 0.001);
    }
}
