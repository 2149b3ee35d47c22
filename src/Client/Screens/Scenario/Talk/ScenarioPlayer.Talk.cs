using Velmora.Data;

namespace Velmora;

// Who speaks, and what.
partial class ScenarioPlayer
{
    /// <summary>Makes the figures of these lines, or of the whole script, before the first one speaks.</summary>
    public void PreloadCharacterTexture(IEnumerable<TalkInfo>? lines = null) { }

    /// <summary>Asks again for the figures' pictures that a play has purged.</summary>
    public void ReloadCharacterTexture() { }

    /// <summary>Sends the figure at this position away: 0 left, 1 right, 2 centre.</summary>
    public void UnloadCharacterTemplate(int index) { }
    public void UnloadCharacterTemplateAll() { }

    /// <summary>Closes the window; the second waits until it is gone.</summary>
    public void Close() => ScenarioDialog.Close();

    [SequenceAction("CLOSE")]
    public IEnumerator<object?> ActionClose()
    {
        SetSkipButton(false);
        Close();
        yield break;
    }

    /// <summary>Says one line, and ends when the player has read it.</summary>
    /// <param name="showOwnSkipButton">No screen offers to skip it.</param>
    IEnumerator<object?> CR_ActionTalk_Internal(TalkInfo line, bool showOwnSkipButton)
    {
        yield break;
    }

    /// <summary>The player goes: so do the window, its figures and the voice, at once.</summary>
    void LeaveTalk() { }
}
