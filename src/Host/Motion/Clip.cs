namespace Orrik.Host;

public enum Repeat { Once, Loop, /* stays at its end */ Hold }

/// <summary>Hears the texts of the events that clips carry.</summary>
public interface IAnimationEventTarget
{
    void OnAnimationEventImpl(string text);
}

/// <summary>A movement in time: a length, tracks (a setter and a curve) and events. It belongs to one object.</summary>
public sealed partial class Clip(string name, double length = 0, Repeat repeat = Repeat.Once)
{
    public string Name => name;
    public double Length => length;
    public Repeat Repeat => repeat;
}
