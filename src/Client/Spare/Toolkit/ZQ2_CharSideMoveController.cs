using Orrik.Host;

namespace Velmora;

/// <summary>
/// Controls a small star. She walks around, rests, falls asleep after a while, and is startled when the player taps
/// her.
/// </summary>
public class ZQ2_CharSideMoveController : Component
{
    const float WalkSpeed = 1;
    const float ReturnSpeed = 4;
    const float DistancePerFrame = 2;

    /// <summary>
    /// How much each frame reduces the time until the star falls asleep, regardless of the frame's length.
    /// </summary>
    const float SleepDecrease = 0.1f;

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

    /// <summary>The star's object. Its first child has the sprite animation.</summary>
    public required SceneObject o_CharObj { get; set; }

    /// <summary>The center of the star's walks. It may move.</summary>
    public required SceneObject o_Pivot { get; set; }

    /// <summary>Maximum distance from the center to either side.</summary>
    public float f_Distance { get; set; } = 300;

    /// <summary>Duration of a rest in seconds.</summary>
    public double f_WaitTime { get; set; } = 2;

    /// <summary>Time until the star falls asleep, in units of 10 frames.</summary>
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

    protected override void Enabled()
    {
        // Hiding the object has stopped the routine of the rest.
        if (HasStarted && !b_Move && e_Status != Status.sleep)
            Run(Rest());
    }

    protected override void Frame()
    {
        b_Repos = f_Distance < Math.Abs(Math.Abs(f_ZeroPosx) - Math.Abs(o_CharObj.X));
        f_ZeroPosx = o_Pivot.X;
        if (b_Move)
            Move();
        if (b_Repos || b_Sleep)
            return;
        currentSleep -= SleepDecrease;
        if (currentSleep > 0)
            return;
        b_Sleep = true;
        currentSleep = f_SleepCount;
    }

    void Move()
    {
        c_anim.namePrefix = "dot_a_vi_walk_";
        c_anim.Play();
        TurnTo(b_Forward);
        float distance = DistancePerFrame * f_speed;
        o_CharObj.Position = new(o_CharObj.X + (b_Forward ? distance : -distance), o_CharObj.Y, 0);
        bool isOnTheWay = b_Forward ? o_CharObj.X <= f_Destination : o_CharObj.X >= f_Destination;
        if (isOnTheWay)
            return;
        b_Move = false;
        Run(Rest());
    }

    IEnumerator<object?> Rest()
    {
        do
        {
            // If the star is too far away from the center, she doesn't rest.
            if (!b_Repos)
            {
                e_Status = Status.idle;
                int pose = GameRandom.NextInt(3);
                c_anim.namePrefix = pose == 0 ? "dot_a_vi_surprise_4" : "dot_a_vi_take_0";
                if (pose == 2)
                    TurnTo(forward: false);
                c_anim.ResetToBeginning();
                yield return Wait.Seconds(f_WaitTime);
            }
        } while (!ChooseActivity());
    }

    IEnumerator<object?> Surprise()
    {
        e_Status = Status.surprise;
        b_Sleep = false;
        c_anim.namePrefix = "dot_a_vi_surprise_";
        c_anim.ResetToBeginning();
        c_anim.loop = false;
        yield return Wait.Seconds(1);
        if (!ChooseActivity())
            yield return Rest();
    }

    /// <summary>Chooses the next activity at random. Returns false if the star rests again.</summary>
    bool ChooseActivity()
    {
        int choice = GameRandom.NextInt(3);
        if (choice == 1)
        {
            StartWalking();
            return true;
        }
        if (choice == 2 && b_Sleep)
        {
            FallAsleep();
            return true;
        }
        return false;
    }

    void StartWalking()
    {
        e_Status = Status.move;
        f_ZeroPosx = -o_Pivot.X;
        f_Destination = f_ZeroPosx + GameRandom.NextFloat(-f_Distance, f_Distance);
        f_speed = b_Repos ? ReturnSpeed : WalkSpeed;
        if (b_Repos)
            currentSleep = f_SleepCount;
        b_Forward = f_Destination >= o_CharObj.X;
        b_Move = true;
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
