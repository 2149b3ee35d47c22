namespace Velmora;

// How a script goes on: waits, calls and ways.
partial class ScenarioPlayer
{
    /// <summary>Offers to skip, or stops that, on screens that may offer it.</summary>
    void SetSkipButton(bool enable) => ActiveSkipButtonEvent?.Invoke(ShowSkipButton && enable);
}
