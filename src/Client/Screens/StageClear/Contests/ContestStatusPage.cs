using Orrik.Host;

namespace Velmora;

/// <summary>
/// Base class of the last pages after rank plays and duels: the player's rank or tier, and the experience of the
/// account.
/// </summary>
public abstract partial class ContestStatusPage : UserExpPage
{
    const double ExpDelaySeconds = 0.5;

    public override void Initialize(InitDataBase initData)
    {
        base.Initialize(initData);
        Exp.UserStatusComp.SetPostLevelUpProcess(CelebrateLevel);
    }

    protected override void StartAnimation() => Run(StartExp());

    IEnumerator<object?> StartExp()
    {
        yield return Wait.Seconds(ExpDelaySeconds);
        Exp.AddExpAniStart();
    }

    IEnumerator<object?> CelebrateLevel()
    {
        yield return clips.Play(LevelUpClip);
    }
}
