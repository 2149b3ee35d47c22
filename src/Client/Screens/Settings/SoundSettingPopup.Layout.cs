using Orrik.Foundation;
using static Velmora.VL2MusicChannelType;

namespace Velmora;

partial class SoundSettingPopup
{
    const float Width = 1080;
    const float Height = 836;
    const float RowGap = 8;
    const float ResetWidth = 300;
    const float ResetUp = 44;

    readonly List<(VolumeLine Line, Sound Sound)> sounds = [];
    VolumeLine keyLine = null!;

    protected override void Build()
    {
        var lines = Column(
            RowGap,
            Line(
                "home",
                0xa35cff,
                "SOUND_LOBBY_MUSIC",
                new(
                    s => s.LobbyBGMVolume,
                    (s, volume) => s.LobbyBGMVolume = volume,
                    volume =>
                        Array.ForEach([OutgameBgm1, OutgameBgm2], channel => VL2AudioPlayer.SetVolume(channel, volume)),
                    s => s.LobbyBGM,
                    (s, on) => s.LobbyBGM = on,
                    on => VL2AudioPlayer.SetActiveBGM(on, ingame: false)
                )
            ),
            Line(
                "star",
                0x37a6ff,
                "SOUND_LOBBY_EFFECTS",
                new(
                    s => s.LobbySFXVolume,
                    (s, volume) => s.LobbySFXVolume = volume,
                    volume => VL2AudioPlayer.SetVolume(volume, ingameKey: false),
                    s => s.LobbySFX,
                    (s, on) => s.LobbySFX = on,
                    on => VL2AudioPlayer.SetActiveSFX(on, ingame: false)
                )
            ),
            Line(
                "session",
                0xff5fa8,
                "SOUND_SONGS",
                new(
                    s => s.SongVolume,
                    (s, volume) => s.SongVolume = volume,
                    volume => VL2AudioPlayer.SetVolume(IngameBgm, volume),
                    s => s.Song,
                    (s, on) => s.Song = on,
                    on => VL2AudioPlayer.SetActiveBGM(on, ingame: true)
                )
            ),
            keyLine = Line(
                "tap",
                0x16bfe0,
                "SOUND_HITS",
                new(
                    s => s.KeyVolume,
                    (s, volume) => s.KeyVolume = volume,
                    volume => VL2AudioPlayer.SetVolume(volume, ingameKey: true),
                    s => s.Key,
                    (s, on) => s.Key = on,
                    on => VL2AudioPlayer.SetActiveSFX(on, ingame: true)
                )
            ),
            Line(
                "play",
                0xff9a2e,
                "SOUND_PREVIEWS",
                new(
                    s => s.PreviewVolume,
                    (s, volume) => s.PreviewVolume = volume,
                    volume => VL2AudioPlayer.SetVolume(PreviewBgm, volume),
                    s => s.Preview,
                    (s, on) => s.Preview = on,
                    VL2AudioPlayer.SetActivePreview
                )
            )
        );

        var reset = Button("SOUND_RESET".UiLocalize(), width: ResetWidth, icon: "retry").Then(OnClickReset);
        var sheet = PopupSheet(Width, Height, Title("SOUND_TITLE".UiLocalize()), lines, reset.Inside(bottom: ResetUp))
            .Topped(Disc("sound", Theme.Go));
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }

    VolumeLine Line(string icon, uint color, string key, Sound sound)
    {
        var line = new VolumeLine(icon, Theme.Rgb(color), key.UiLocalize());
        line.Slider.Changed.Add(() => OnChangeVolume(sound, line.Slider.Value));
        line.Slider.Released.Add(() =>
            VL2AudioPlayer.Play(line == keyLine ? eSoundList.SFX_Note_def_1 : eSoundList.SFX_Com_Btn)
        );
        line.Switch.Changed.Add(() => OnToggle(line, sound));
        sounds.Add((line, sound));
        return line;
    }
}
