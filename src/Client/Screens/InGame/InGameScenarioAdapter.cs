using Orrik.Host;

namespace Velmora;

/// <summary>
/// Lets a story that has started a play hold the song until it has told what it tells over the unfolded gear.
/// </summary>
public sealed class InGameScenarioAdapter
{
    bool waitIntroEnd;
    IReadOnlyList<ScenarioCallerData>? calls;

    /// <summary>The story holds the song.</summary>
    public bool delayGoToPlay { get; private set; }

    /// <summary>What the story calls, in this order.</summary>
    public IReadOnlyList<ScenarioCallerData> Calls =>
        calls ??= [new("WAIT_INTRO_END", WaitIntroEnd), new("GO_TO_PLAY", GoToPlay), new("WAIT_RESULT", WaitResult)];

    public void Init(bool isStoryRunning) => (waitIntroEnd, delayGoToPlay) = (isStoryRunning, false);

    /// <summary>The gear has unfolded: the story goes on, and this ends when it lets go of the song.</summary>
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

    /// <summary>Until the story itself is ended with the result.</summary>
    static IEnumerator<object?> WaitResult()
    {
        yield return Wait.While(static () => true);
    }
}
