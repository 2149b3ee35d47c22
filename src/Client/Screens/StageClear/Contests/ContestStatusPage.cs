using Orrik.Host;

namespace Velmora;

/// <summary>The page after a contest: where the player stands now, and what the account has learned.</summary>
public abstract partial class ContestStatusPage : UserExpPage
{
    const double ExpDelay = 0.5;

    public override void Initialize(InitDataBase initData)
    {
        base.Initialize(initData);
        Exp.UserStatusComp.SetPostLevelUpProcess(CelebrateLevel);
    }

    protected override void StartAnimation() => Run(StartExp());

    IEnumerator<object?> StartExp()
    {
        yield return Wait.Seconds(ExpDelay);
        Exp.AddExpAniStart();
    }

    IEnumerator<object?> CelebrateLevel()
    {
        yield return clips.Play(LevelUpClip);
    }
}
