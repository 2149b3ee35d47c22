using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A chart whose music is played by the audio player of the game.</summary>
public sealed class VLHostScore : VLScore
{
    public bool AudioLoadStart { get; private set; }
    public bool AudioLoadDone { get; private set; }

    public override bool OnLoading()
    {
        if (AudioLoadDone)
            AudioLoadStart = false;
        return AudioLoadDone;
    }

    protected override ScoreSoundBase OnAllocSound() => new ScoreSound();

    protected override void OnOpen(ScoreLoadData loadData)
    {
        AudioLoadStart = true;
        AudioLoadDone = false;
        RoutineTaskManager.AddTask(LoadAudio());
    }

    protected override void OnReset() { }

    protected override void OnClose() { }

    protected override void OnUpdate(long currentTimeMs) { }

    /// <summary>Loads the music. If that fails, the song is played without it.</summary>
    IEnumerator<object?> LoadAudio()
    {
        Debug.Log($"AudioFolderPath : {AudioFolderPath}");
        try
        {
            (Sounds[ScoreSound.BGM_INS_ID] as ScoreSound)?.SetAudio(new VL2ScoreAudio());
        }
        catch (Exception error)
        {
            Debug.LogException(error);
        }
        AudioLoadDone = true;
        yield return Wait.Seconds(0.01);
    }
}
