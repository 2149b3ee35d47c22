/*
 * Checks the audio player by the loudness of its output. The constructor writes sound files that
 * each hold one constant sample value, 1,000 for effects and 2,000, 4,000 and 8,000 for the music,
 * which count as 0.1, 0.2, 0.4 and 0.8 of the master volume. The expected sum therefore tells
 * which sounds play together. AssertLevel lets four frames pass before it compares, and several
 * tests depend on that time.
 */
using Orrik.Host;
using static Velmora.eSoundList;
using static Velmora.VL2MusicChannelType;

namespace Velmora.Tests;

public sealed class AudioPlayerTests : IDisposable
{
    const double MasterVolume = SoundFixture.MasterVolume;

    readonly SoundFixture fixture = new();
    readonly List<string> results = [];

    public AudioPlayerTests()
    {
        foreach (var key in SoundFiles.Effects)
            fixture.WriteSound($"{SoundFiles.Find(key)}.wav", seconds: 0.5, sample: 1_000);
        fixture.WriteSound("BGM/bgm_title.wav", seconds: 2, sample: 2_000);
        fixture.WriteSound("BGM/bgm_mainmenu.wav", seconds: 2, sample: 4_000);
        fixture.WriteSound("song.wav", seconds: 3, sample: 8_000);
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Every_music_and_effect_key_has_a_file()
    {
        Assert.Equal((18, 46), (SoundFiles.Music.Count, SoundFiles.Effects.Count));
        Assert.Equal("SFX/sfx_com_btn", SoundFiles.Find(SFX_Com_Btn));
        Assert.Equal("SFX/sfx_note_def_01", SoundFiles.Find(SFX_Note_def_1));
        Assert.Equal("BGM/Scenario/bgm_story04", SoundFiles.Find(BGM_Story04));
        // Keys that stand for neither music nor an effect with a file give null instead of an
        // error.
        Assert.Null(SoundFiles.Find(NARR_ingm_one));
        Assert.Null(SoundFiles.Find(None));
    }

    [Fact]
    public void An_effect_that_is_repeated_immediately_plays_once()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.Play(SFX_Com_Btn);
        VL2AudioPlayer.Play(SFX_Com_Btn);
        // Two sounds at once would give 0.2.
        AssertLevel(0.1 * MasterVolume);
        VL2AudioPlayer.Play(SFX_Com_Btn); // This is four frames later.
        VL2AudioPlayer.Play(SFX_Com_Ok);
        // The button sound from before is still audible, so it counts twice, and the other effect
        // adds the third 0.1.
        AssertLevel(0.3 * MasterVolume);
    }

    [Fact]
    public void The_note_sound_has_its_own_switch_and_volume()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.Play(SFX_Note_def_1);
        AssertLevel(0.1 * MasterVolume * 0.5); // The default setting is half of the full volume.
        VL2AudioPlayer.SetActiveSFX(false, ingame: true);
        VL2AudioPlayer.Play(SFX_Note_def_1);
        // The switch keeps the new note from starting but does not cut off the one that is
        // playing, so the level stays the same.
        AssertLevel(0.1 * MasterVolume * 0.5);
        // Lets the half-second notes end, so that they do not add to the last level.
        fixture.Step(60);
        VL2AudioPlayer.SetActiveSFX(false, ingame: false);
        VL2AudioPlayer.SetActiveSFX(true, ingame: true);
        VL2AudioPlayer.SetVolume(1, ingameKey: true);
        VL2AudioPlayer.SetNoteSound(0); // This loads the sound again.
        VL2AudioPlayer.Play(SFX_Com_Btn);
        VL2AudioPlayer.Play(SFX_Note_def_1);
        // The button sound is silent as the other effects are off, and the note now plays at full
        // volume.
        AssertLevel(0.1 * MasterVolume);
    }

    [Fact]
    public void Music_that_is_already_playing_continues_and_the_latest_request_replaces_earlier_ones()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        AssertLevel(0.2 * MasterVolume);
        float position = VL2AudioPlayer.GetBGMPlayPosition(OutgameBgm1);
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        // A restart would have set the position back.
        Assert.True(VL2AudioPlayer.GetBGMPlayPosition(OutgameBgm1) >= position);

        // Songs are decoded on another thread: the second request has to wait, and the third one replaces it.
        StartLoading("song", IngameBgm);
        StartLoading("BGM/bgm_title", IngameBgm);
        StartLoading("BGM/bgm_mainmenu", IngameBgm);
        fixture.StepUntil(() => results.Count == 3);
        // The waiting title fails as soon as the third request replaces it. The song fails only
        // when its decoding ends, because its channel is meant for something else by then, and
        // after that the last request is loaded.
        Assert.Equal(["BGM/bgm_title failed", "song failed", "BGM/bgm_mainmenu loaded"], results);
        VL2AudioPlayer.PlayIngameBGM(0);
        // The lobby channel still plays the title at 0.2 beside the new music at 0.4.
        AssertLevel((0.2 + 0.4) * MasterVolume);
    }

    [Fact]
    public void Music_that_could_not_be_loaded_can_be_requested_again()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Shop, OutgameBgm1);
        // The file does not exist yet. The failure must not be remembered as music that is already
        // playing, or the next request would be ignored.
        AssertLevel(0);
        fixture.WriteSound("BGM/bgm_shop.wav", seconds: 2, sample: 3_000);
        VL2AudioPlayer.PlayBGM(BGM_Shop, OutgameBgm1);
        AssertLevel(0.3 * MasterVolume);
        VL2AudioPlayer.StopBGM(OutgameBgm1);
        AssertLevel(0);
        // The channel was stopped, so the same key has to start again here.
        VL2AudioPlayer.PlayBGM(BGM_Shop, OutgameBgm1);
        AssertLevel(0.3 * MasterVolume);
    }

    [Fact]
    public void Lobby_music_that_is_switched_off_stays_silent()
    {
        // Stored before Init, so the player starts with the lobby music off.
        Platform.Preferences.SetInt("SETTING_LOBBY_BGM", 0);
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        VL2AudioPlayer.PlayBGMSync(SFX_Star_Exp_Charge, OutgameBgm2);
        AssertLevel(0);
        VL2AudioPlayer.SetActiveBGM(true, ingame: false);
        VL2AudioPlayer.SetVolume(OutgameBgm1, 0.5f);
        // Switching on brings back the title that was requested in silence, at half of 0.2. The
        // looped effect adds nothing.
        AssertLevel(0.2 * MasterVolume * 0.5);
    }

    [Fact]
    public void An_effect_can_play_in_a_loop_on_the_second_lobby_channel_only()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGMSync(SFX_Star_Exp_Charge, OutgameBgm1);
        AssertLevel(0);
        VL2AudioPlayer.PlayBGMSync(SFX_Star_Exp_Charge, OutgameBgm2);
        // A hundred frames are longer than the half-second file, so a sound that is still there
        // must be looping.
        fixture.Step(100);
        AssertLevel(0.1 * MasterVolume);
        VL2AudioPlayer.StopBGM();
        AssertLevel(0);
    }

    [Fact]
    public void A_song_preview_pauses_the_lobby_music()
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
        fixture.StepUntil(() => VL2AudioPlayer.IsPreviewMusicLoaded("song"));
        // With the lobby music still running, the level would be 1.0.
        AssertLevel(0.8 * MasterVolume);
        VL2AudioPlayer.StopPreviewBGM(resumeOutGameBgm: true);
        AssertLevel(0.2 * MasterVolume);
        // Stopping also unloads the preview, so it has to be loaded again before the next time.
        Assert.False(VL2AudioPlayer.IsPreviewMusicLoaded("song"));
    }

    [Fact]
    public void Music_that_is_stopped_while_it_is_loading_does_not_start()
    {
        VL2AudioPlayer.Init();
        StartLoading("song", OutgameBgm1);
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        // Stops both the song that is being decoded and the title that waits behind it.
        VL2AudioPlayer.StopBGM();
        fixture.StepUntil(() => results.Count == 1);
        // The decoding has ended by now, and neither piece may start because of it.
        AssertLevel(0);
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        AssertLevel(0.2 * MasterVolume);
    }

    [Fact]
    public void A_device_reset_restarts_the_sound_output_once_after_two_seconds()
    {
        VL2AudioPlayer.Init();
        VL2AudioPlayer.PlayBGM(BGM_Title, OutgameBgm1);
        int notifications = 0;
        VL2AudioPlayer.RegisterDeviceResetHandler(() => notifications++);
        fixture.Step(10);
        AUDEL.Instance.OnMediaServicesWereReset();
        AUDEL.Instance.OnMediaServicesWereReset();
        // Handlers are told of each reset at once, while the restart comes later and only once.
        Assert.Equal(2, notifications);
        fixture.Step(60);
        VL2AudioPlayer.Reset(); // This is ignored, because the reset is already scheduled.
        // The music plays on until the restart is due.
        Assert.True(VL2AudioPlayer.GetBGMPlayPosition(OutgameBgm1) > 1);
        fixture.Step(63);
        // 123 frames after the first reset the music is back at its start. The call in between did
        // not postpone this.
        Assert.InRange(VL2AudioPlayer.GetBGMPlayPosition(OutgameBgm1), 0, 0.1);
        VL2AudioPlayer.Play(SFX_Com_Btn);
        // Effects work after the restart, too: 0.1 on top of the title's 0.2.
        AssertLevel(0.3 * MasterVolume);
    }

    /// <summary>
    /// Adds the outcome to the results as it arrives, so their order shows the order of the
    /// callbacks.
    /// </summary>
    void StartLoading(string name, VL2MusicChannelType channel) =>
        VL2AudioPlayer.LoadMusicAsync(
            channel,
            name,
            name,
            AudioLoadType.Normal,
            _ => results.Add($"{name} loaded"),
            _ => results.Add($"{name} failed")
        );

    void AssertLevel(double level)
    {
        // Gives the sounds time to reach the output. It also separates two calls of the same
        // effect, so that the later one no longer counts as an immediate repetition.
        fixture.Step(4);
        Assert.Equal(level, fixture.Level, 0.001);
    }
}
