using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Ends the script. However it ends, nothing stays locked or muted, and no object is left over.
partial class ScenarioPlayer
{
    /// <summary>Whether the script is over. No further row is executed then.</summary>
    bool isOver;

    bool hasCleanedUp;

    /// <summary>Called once when the script has reached its end.</summary>
    public List<Action> AllSequenceEndEvent { get; } = [];

    /// <summary>Called once when the script was canceled, for example because the player has left it.</summary>
    public List<Action> OnSequenceCancelEvent { get; } = [];

    /// <summary>Skips the rest of the current part of the story, which ends where its background is removed.</summary>
    public void SkipUntilEnd()
    {
        isSkipping = true;
        ScenarioDialog.Inst?.Skip();
    }

    /// <summary>Skips the rest of the script. This counts as if the player had seen it.</summary>
    public void SkipAllSequence()
    {
        if (isOver)
            return;
        isOver = true;
        StopRoutines();
        Run(EndPlayTalkSequence());
    }

    /// <summary>Cancels the script. Its window may take a moment to disappear.</summary>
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
        // The handlers open other scenes.
        ClearSceneWhiteList();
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
            // A handler has started the next script, which has an instance of its own.
            Object.Destroy();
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
        ScreenMappers.UserStatusMapper = null;
        ScreenMappers.UserItemMapper = null;
    }

    /// <summary>Stops the voices and unmounts their package.</summary>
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
            Log.TryRun(handler, $"the end of the script {scriptName}");
    }
}
