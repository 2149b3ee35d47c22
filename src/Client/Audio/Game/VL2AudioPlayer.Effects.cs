using Orrik.Host;

namespace Velmora;

// Sound effects.
partial class VL2AudioPlayer
{
    /// <summary>An effect that is played again within this number of seconds is ignored.</summary>
    const double RetriggerDuration = 0.02;

    static readonly string[] noteSoundTable = ["sfx_note_def_01"];

    static int prevAudioKey = (int)eSoundList.None;
    static double prevAudioPlayTime;

    /// <summary>Plays a sound effect once. Ignored if the same effect has just been started.</summary>
    public static void Play(eSoundList key) => Play((int)key);

    public static void Play(int key)
    {
        bool hasJustPlayed =
            key == prevAudioKey && Math.Abs(Clock.FrameStartTime - prevAudioPlayTime) < RetriggerDuration;
        if (IsEnabled(key) && !hasJustPlayed)
            PlayNow(key, pan: 0);
    }

    /// <summary>Plays a sound effect once, even if it has just been started.</summary>
    /// <param name="pan">The balance, from -1 (left) to 1 (right).</param>
    public static void PlayPanned(eSoundList key, float pan)
    {
        if (IsEnabled((int)key))
            PlayNow((int)key, pan);
    }

    /// <summary>Stops a sound effect, even if it is playing several times.</summary>
    public static void Stop(eSoundList key) => Manager.StopAudio((int)key);

    /// <summary>
    /// Selects one of the sounds that play when the player hits a note. An invalid index changes nothing.
    /// </summary>
    public static void SetNoteSound(int idx)
    {
        if (idx >= 0 && idx < noteSoundTable.Length)
            ReloadNoteSound(noteSoundTable[idx]);
    }

    /// <summary>Replaces the sound that plays when the player hits a note.</summary>
    /// <param name="newKey">The name of the sound file.</param>
    public static void ReloadNoteSound(string newKey)
    {
        Manager.UnloadAudio((int)eSoundList.SFX_Note_def_1);
        Load(eSoundList.SFX_Note_def_1, SoundFiles.GetEffectPath(newKey));
    }

    static bool IsNoteSound(int key) => key == (int)eSoundList.SFX_Note_def_1;

    static bool IsEnabled(int key) => IsNoteSound(key) ? noteSoundUse : sfxUse;

    static void PlayNow(int key, float pan)
    {
        prevAudioKey = key;
        prevAudioPlayTime = Clock.FrameStartTime;
        Manager.PlayAudio(key, IsNoteSound(key) ? noteSoundVolume : sfxVolume, pan);
    }

    /// <summary>Loads all sound effects, so that they play without delay.</summary>
    static void PreloadSound()
    {
        foreach (var key in SoundFiles.Effects)
            Load(key, SoundFiles.Find(key)!);
    }

    /// <summary>Loads a sound effect. All are pinned except the sound of notes, which can be replaced.</summary>
    static void Load(eSoundList key, string file) =>
        Manager.LoadInternalAudio(Driver, (int)key, file, AudioLoadType.Normal, isPinned: !IsNoteSound((int)key));
}
