using Orrik.Host;

namespace Velmora;

/// <summary>Writes the state of something on the label of its object, from time to time and when it is told.</summary>
public abstract class DebugLabel : Component
{
    double nextRedrawTime;

    protected virtual double RedrawSeconds => 1;

    protected abstract string Text { get; }

    protected void Redraw()
    {
        if (Object.Get<Label>() is { } label)
            label.Text = Text;
    }

    protected override void Frame()
    {
        if (Clock.Time <= nextRedrawTime)
            return;
        nextRedrawTime = Clock.Time + RedrawSeconds;
        Redraw();
    }
}
