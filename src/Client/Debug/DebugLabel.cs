using Orrik.Host;

namespace Velmora;

/// <summary>
/// Base class of debug displays. It writes its text to the label of its object, periodically and after each call of
/// <see cref="Redraw"/>.
/// </summary>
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
