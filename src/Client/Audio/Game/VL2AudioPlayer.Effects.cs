using Orrik.Host;

namespace Velmora;

partial class VL2AudioPlayer
{
    /// <summary>The same effect again within so many seconds is one.</summary>
    const double RetriggerDuration = 0.02;

    static readonly string[] noteSoundTable = ["sfx_note_def_01"];

    static int prevAudioKey = (int)eSoundList.None;
    static double prevAudioPlayTime;

    /// <summary>Plays an effect once. The same key again within a moment is dropped.</summary>
    public static void Play(eSoundList key) => Play((int)key);

    public static void Play(int key)
    {
        if (IsNoteSound(key) ? !noteSoundUse : !sfxUse)
            return;
        if (key == prevAudioKey && Math.Abs(Clock.FrameStartTime - prevAudioPlayTime) < RetriggerDuration)
            return;
        PlayNow(key, 0);
    }

    /// <summary>From -1, left, to 1, right; never dropped.</summary>
    public static void PlayPanned(eSoundList key, float pan)
    {
        if (IsNoteSound((int)key) ? noteSoundUse : sfxUse)
            PlayNow((int)key, pan);
    }

    /// <summary>Stops an effect wherever it plays.</summary>
    public static void Stop(eSoundList key) => Manager.StopAudio((int)key);

    /// <summary>Chooses one of the key sounds; a number without one changes nothing.</summary>
    public static void SetNoteSound(int idx)
    {
        if (idx >= 0 && idx < noteSoundTable.Length)
            ReloadNoteSound(noteSoundTable[idx]);
    }

    public static void ReloadNoteSound(string newKey)
    {
        Manager.UnloadAudio((int)eSoundList.SFX_Note_def_1);
        Load(eSoundList.SFX_Note_def_1, SoundFiles.GetEffectPath(newKey));
    }

    static bool IsNoteSound(int key) => key == (int)eSoundList.SFX_Note_def_1;

    static void PlayNow(int key, float pan)
    {
        (prevAudioKey, prevAudioPlayTime) = (key, Clock.FrameStartTime);
        Manager.PlayAudio(key, IsNoteSound(key) ? noteSoundVolume : sfxVolume, pan);
    }

    /// <summary>Brings all effects into memory, so that each sounds at once.</summary>
    static void PreloadSound()
    {
        foreach (var key in SoundFiles.Effects)
            Load(key, SoundFiles.Find(key)!);
    }

    /// <summary>Only the key sound is ever replaced; the others stay.</summary>
    static void Load(eSoundList key, string file) =>
        Manager.LoadInternalAudio(Driver, (int)key, file, AudioLoadType.Normal, isPinned: !IsNoteSound((int)key));
}
