using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A place on the map as players see it: a floating field with its number and stars, or with the boss who stands on it.
/// </summary>
public sealed partial class MapNodeUI
{
    readonly NodeCenterOnClick centerComp;

    public MapNode Node { get; }

    /// <summary>What it shows now: a boss's stage while one stands here.</summary>
    public StageData? StageData { get; private set; }

    /// <summary>Whether it looks open. That may come later than the way there.</summary>
    public bool IsOpenPoint { get; private set; }

    /// <summary>The player stands here.</summary>
    public bool IsPlayerHere
    {
        get;
        set
        {
            field = value;
            UpdateAppearance();
        }
    }

    AdventureStageType StageType =>
        (StageData?.StageBase as AdventureStageBase)?.StageType ?? AdventureStageType.Normal;
    int StarCount => (StageData?.UserStage as AdventureUserStage)?.StarCount ?? 0;

    /// <summary>Shows the place as it is now; with a boss it shows hers.</summary>
    /// <param name="clearExcept">It counts as not cleared yet, so that what lies behind it can open later.</param>
    public void UpdateUI(StageData stageData, StageData? bossStageData = null, bool clearExcept = false)
    {
        Node.IsCleared = !clearExcept && stageData.UserStage.IsCleared;
        Show(bossStageData ?? stageData, Node.IsActivePoint());
    }

    /// <summary>Brings it to the middle of the window.</summary>
    public IEnumerator<object?> CR_Center() => centerComp.CR_MoveToCenter(forceCenter: true);

    public Playback PlayOpenAnimaion()
    {
        var play = openAnimation.Play();
        play.Ended += _ => Open();
        return play;
    }

    void Open()
    {
        if (StageData is { } shown && !IsOpenPoint)
            Show(shown, active: true);
    }

    void Show(StageData stageData, bool active)
    {
        (StageData, IsOpenPoint) = (stageData, active);
        UpdateAppearance();
    }
}
