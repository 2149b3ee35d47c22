using Orrik.Host;

namespace Velmora;

/// <summary>
/// Connects a play with the story that has started it. The story can delay the song, to show dialogues after the lanes
/// have unfolded.
/// </summary>
public sealed class InGameScenarioAdapter
{
    bool waitIntroEnd;
    IReadOnlyList<ScenarioCallerData>? calls;

    /// <summary>Whether the story delays the start of the song.</summary>
    public bool delayGoToPlay { get; private set; }

    /// <summary>The functions that story scripts call, in this order.</summary>
    public IReadOnlyList<ScenarioCallerData> Calls =>
        calls ??= [new("WAIT_INTRO_END", WaitIntroEnd), new("GO_TO_PLAY", GoToPlay), new("WAIT_RESULT", WaitResult)];

    public void Init(bool isStoryRunning)
    {
        waitIntroEnd = isStoryRunning;
        delayGoToPlay = false;
    }

    /// <summary>
    /// Lets the story continue after the lanes have unfolded, and waits until it allows the song to start.
    /// </summary>
    public IEnumerator<object?> DoScenarioProcess()
    {
        waitIntroEnd = false;
        yield return Wait.While(() => delayGoToPlay);
    }

    IEnumerator<object?> WaitIntroEnd()
    {
        delayGoToPlay = true;
        yield return Wait.While(() => waitIntroEnd);
    }

    IEnumerator<object?> GoToPlay()
    {
        delayGoToPlay = false;
        yield break;
    }

    /// <summary>Never ends. The script waits here until the result of the play ends the whole story.</summary>
    static IEnumerator<object?> WaitResult()
    {
        yield return Wait.While(static () => true);
    }
}
