using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A stage on the map: a floating platform with the stage's number and stars, or with the name of the boss who stands
/// on it.
/// </summary>
public sealed partial class MapNodeUI
{
    readonly NodeCenterOnClick centerComp;

    public MapNode Node { get; }

    /// <summary>The stage that is displayed. While a boss stands here, this is the boss's stage.</summary>
    public StageData? StageData { get; private set; }

    /// <summary>
    /// Whether the stage looks open. This may change later than <see cref="MapNode.IsActivePoint"/>, because the
    /// opening is animated.
    /// </summary>
    public bool IsOpenPoint { get; private set; }

    /// <summary>Whether the player stands here.</summary>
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

    /// <summary>Shows the current state of the stage, or of the boss's stage if a boss stands here.</summary>
    /// <param name="clearExcept">
    /// Whether to treat the stage as not cleared yet, so that the stages next to it can open later with an animation.
    /// </param>
    public void UpdateUI(StageData stageData, StageData? bossStageData = null, bool clearExcept = false)
    {
        Node.IsCleared = !clearExcept && stageData.UserStage.IsCleared;
        Show(bossStageData ?? stageData, Node.IsActivePoint());
    }

    /// <summary>Scrolls the map until the stage is in the center of the window.</summary>
    public IEnumerator<object?> CR_Center() => centerComp.CR_MoveToCenter(forceCenter: true);

    public Playback PlayOpenAnimaion()
    {
        var play = openAnimation.Play();
        play.Ended += _ => Open();
        return play;
    }

    /// <summary>Makes the stage look open. Called during the opening animation, and again at its end.</summary>
    void Open()
    {
        if (StageData is { } shown && !IsOpenPoint)
            Show(shown, active: true);
    }

    void Show(StageData stageData, bool active)
    {
        StageData = stageData;
        IsOpenPoint = active;
        UpdateAppearance();
    }
}
