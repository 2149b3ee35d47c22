/*
 * Builds the contents of the sound settings popup and ties each row to the temporary settings and
 * the audio player. Build creates the rows through CreateRow, which also records each row with its
 * SoundOption in sounds. Show and OnClickReset loop over that list, so a row missing from it would
 * be neither filled nor reset. A SoundOption holds six delegates: read, store and apply for the
 * volume, then the same for the switch. Build has to run before OnOpen, which uses sounds and
 * hitSoundRow.
 */
using Orrik.Foundation;
using static Velmora.VL2MusicChannelType;

namespace Velmora;

partial class SoundSettingPopup
{
    const float Width = 1080;
    const float Height = 836;
    const float RowGap = 8;
    const float ResetWidth = 300;
    const float ResetBottom = 44;

    readonly List<(VolumeRow Row, SoundOption Sound)> sounds = [];
    /// <summary>
    /// Set in Build. The popup compares rows with this reference to choose the sample sound and to
    /// apply the rule for wireless output, so it must stay the row that controls the Key setting.
    /// </summary>
    VolumeRow hitSoundRow = null!;

    protected override void Build()
    {
        var rows = Column(
            RowGap,
            CreateRow(
                "home",
                0xa35cff,
                "SOUND_LOBBY_MUSIC",
                new(
                    s => s.LobbyBGMVolume,
                    (s, volume) => s.LobbyBGMVolume = volume,
                    volume =>
                    {
                        // Both channels share the one lobby volume. Setting only one would leave
                        // the other at its old level.
                        VL2AudioPlayer.SetVolume(OutgameBgm1, volume);
                        VL2AudioPlayer.SetVolume(OutgameBgm2, volume);
                    },
                    s => s.LobbyBGM,
                    (s, on) => s.LobbyBGM = on,
                    on => VL2AudioPlayer.SetActiveBGM(on, ingame: false)
                )
            ),
            CreateRow(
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
            CreateRow(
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
            hitSoundRow = CreateRow(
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
            CreateRow(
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

        var reset = Button("SOUND_RESET".UiLocalize(), width: ResetWidth, icon: "retry").OnClick(OnClickReset);
        var sheet = PopupSheet(
                Width,
                Height,
                Title("SOUND_TITLE".UiLocalize()),
                rows,
                reset.AnchoredInParent(bottom: ResetBottom)
            )
            .WithPopupIcon(PopupIcon("sound", Theme.PrimaryGradient));
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }

    VolumeRow CreateRow(string icon, uint color, string key, SoundOption sound)
    {
        var row = new VolumeRow(icon, Theme.Rgb(color), key.UiLocalize());
        // Stores the volume in the temporary settings and applies it at once, so the player hears
        // the change before anything is saved.
        row.Slider.Changed.Add(() => OnChangeVolume(sound, row.Slider.Value));
        // The sample plays on release, not on each change, so a drag gives one sound. The
        // comparison runs at that moment, when hitSoundRow is already assigned; inside CreateRow
        // itself it would still be null.
        row.Slider.Released.Add(() =>
            VL2AudioPlayer.Play(row == hitSoundRow ? eSoundList.SFX_Note_def_1 : eSoundList.SFX_Com_Btn)
        );
        // OnToggle needs the row too: it reads the new state from the switch and may turn it back
        // for the hit sounds.
        row.Switch.Changed.Add(() => OnToggle(row, sound));
        sounds.Add((row, sound));
        return row;
    }
}
