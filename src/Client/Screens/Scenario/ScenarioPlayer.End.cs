using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// The ways out. On each of them nothing stays locked, quiet or behind.
partial class ScenarioPlayer
{
    /// <summary>It ends: no further row runs.</summary>
    bool isOver;

    bool hasCleanedUp;

    /// <summary>Called once: the first when the script has come to its end, the second when it was left.</summary>
    public List<Action> AllSequenceEndEvent { get; } = [];
    public List<Action> OnSequenceCancelEvent { get; } = [];

    /// <summary>Skips to the end of this part of the story.</summary>
    public void SkipUntilEnd()
    {
        isSkipping = true;
        ScenarioDialog.Inst?.Skip();
    }

    /// <summary>Skips all that is left, as if it had been seen.</summary>
    public void SkipAllSequence()
    {
        if (isOver)
            return;
        isOver = true;
        StopRoutines();
        Run(EndPlayTalkSequence());
    }

    /// <summary>The player leaves the story. It may take a moment until its window is gone.</summary>
    public void CancelSequence()
    {
        AllSequenceEndEvent.Clear();
        Action[] handlers = [.. OnSequenceCancelEvent];
        OnSequenceCancelEvent.Clear();
        SkipAllSequence();
        RunHandlers(handlers);
    }

    IEnumerator<object?> EndPlayTalkSequence()
    {
        isOver = true;
        ClearSceneWhiteList(); // the handlers lead on to other scenes
        try
        {
            ClearResource();
            yield return ActionClose();
        }
        finally
        {
            if (IsAlive)
                Finish();
        }
    }

    void Finish()
    {
        CleanUp();
        Action[] handlers = [.. AllSequenceEndEvent];
        AllSequenceEndEvent.Clear();
        OnSequenceCancelEvent.Clear();
        RunHandlers(handlers);
        if (Inst == this)
            DestroyInstance();
        else
            Object.Destroy(); // a handler has begun the next script
    }

    void CleanUp()
    {
        if (hasCleanedUp)
            return;
        isOver = hasCleanedUp = true;
        StopRoutines();
        CleanUpTalk();
        CleanUpStage();
        CleanUpVoices();
        callableFunctions.Clear();
        ScenarioMapper.UnloadScenario();
        ScenarioDialog.IsDoubleSpeed = false;
        VL2Util.userDataManager?.DeckManager.ClearDummyDeck();
        (ScreenMappers.UserStatusMapper, ScreenMappers.UserItemMapper) = (null, null);
    }

    void CleanUpVoices()
    {
        if (VoicePackMountId < 0)
            return;
        voiceController.Stop();
        voiceController.ResetMusicVolume();
        Debug.Log($"Unmount voice pack {VoicePackMountId}");
        VirtualFileSystem.UnmountFpk(VoicePackMountId);
        VoicePackMountId = -1;
    }

    void RunHandlers(Action[] handlers)
    {
        foreach (var handler in handlers)
            Log.TryRun(handler, $"The end of {scriptName}");
    }
}
