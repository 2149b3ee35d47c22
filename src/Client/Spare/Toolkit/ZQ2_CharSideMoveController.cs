using Orrik.Host;

namespace Velmora;

/// <summary>
/// A little star that walks about around a place, rests, falls asleep after a while, and wakes up startled when she is
/// tapped.
/// </summary>
public class ZQ2_CharSideMoveController : Component
{
    const float WalkSpeed = 1;
    const float ReturnSpeed = 4;
    const float DistancePerFrame = 2;
    const float SleepDecrease = 0.1f; // all of a frame, however long it is

    VL2SpriteAnimation c_anim = null!;
    float f_speed;
    float f_Destination;
    float f_ZeroPosx;
    float currentSleep;
    bool b_Move;
    bool b_Forward;
    bool b_Repos;
    bool b_Sleep;

    public enum Status
    {
        idle,
        sleep,
        move,
        surprise,
    }

    /// <summary>The star. Her first child carries the flip-book.</summary>
    public required SceneObject o_CharObj { get; set; }

    /// <summary>The place around which she walks moves with it.</summary>
    public required SceneObject o_Pivot { get; set; }

    /// <summary>How far she walks to either side.</summary>
    public float f_Distance { get; set; } = 300;

    /// <summary>Seconds of a rest.</summary>
    public double f_WaitTime { get; set; } = 2;

    /// <summary>How long she stays awake: 10 frames for 1.</summary>
    public float f_SleepCount { get; set; } = 60;

    public Status e_Status { get; private set; }

    public void Click()
    {
        if (e_Status == Status.sleep)
            Run(Surprise());
    }

    protected override void Created() => o_CharObj.GetOrAdd<Trigger>().Clicked.Add(Click);

    protected override void Started()
    {
        currentSleep = f_SleepCount;
        c_anim = o_CharObj.Children[0].Get<VL2SpriteAnimation>()!;
        Run(Rest());
    }

    /// <summary>Her rest ended when she was hidden.</summary>
    protected override void Enabled()
    {
        if (HasStarted && !b_Move && e_Status != Status.sleep)
            Run(Rest());
    }

    protected override void Frame()
    {
        b_Repos = f_Distance < Math.Abs(Math.Abs(f_ZeroPosx) - Math.Abs(o_CharObj.X));
        f_ZeroPosx = o_Pivot.X;
        if (b_Move)
            Move();
        if (b_Repos || b_Sleep || (currentSleep -= SleepDecrease) > 0)
            return;
        (b_Sleep, currentSleep) = (true, f_SleepCount);
    }

    void Move()
    {
        c_anim.namePrefix = "dot_a_vi_walk_";
        c_anim.Play();
        TurnTo(b_Forward);
        float distance = DistancePerFrame * f_speed;
        o_CharObj.Position = new(o_CharObj.X + (b_Forward ? distance : -distance), o_CharObj.Y, 0);
        if (b_Forward ? o_CharObj.X <= f_Destination : o_CharObj.X >= f_Destination)
            return;
        b_Move = false;
        Run(Rest());
    }

    IEnumerator<object?> Rest()
    {
        do
        {
            if (b_Repos)
                continue; // too far away to rest
            e_Status = Status.idle;
            int pose = GameRandom.NextInt(3);
            c_anim.namePrefix = pose == 0 ? "dot_a_vi_surprise_4" : "dot_a_vi_take_0";
            if (pose == 2)
                TurnTo(forward: false);
            c_anim.ResetToBeginning();
            yield return Wait.Seconds(f_WaitTime);
        } while (!ChooseActivity());
    }

    IEnumerator<object?> Surprise()
    {
        (e_Status, b_Sleep) = (Status.surprise, false);
        c_anim.namePrefix = "dot_a_vi_surprise_";
        c_anim.ResetToBeginning();
        c_anim.loop = false;
        yield return Wait.Seconds(1);
        if (!ChooseActivity())
            yield return Rest();
    }

    /// <summary>Whether she does something else than rest.</summary>
    bool ChooseActivity()
    {
        int choice = GameRandom.NextInt(3);
        if (choice == 1)
            StartWalking();
        else if (choice == 2 && b_Sleep)
            FallAsleep();
        else
            return false;
        return true;
    }

    void StartWalking()
    {
        e_Status = Status.move;
        f_ZeroPosx = -o_Pivot.X;
        f_Destination = f_ZeroPosx + GameRandom.NextFloat(-f_Distance, f_Distance);
        f_speed = b_Repos ? ReturnSpeed : WalkSpeed;
        if (b_Repos)
            currentSleep = f_SleepCount;
        (b_Forward, b_Move) = (f_Destination >= o_CharObj.X, true);
    }

    void FallAsleep()
    {
        e_Status = Status.sleep;
        c_anim.namePrefix = "dot_a_vi_sleep_";
        c_anim.loop = true;
        c_anim.Play();
    }

    void TurnTo(bool forward) => o_CharObj.Scale = new(forward ? 1 : -1, 1, 1);
}
