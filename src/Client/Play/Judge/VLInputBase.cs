namespace Velmora;

/// <summary>The touches of the window, sorted by the tracks that they lie on.</summary>
public sealed partial class VLInputBase(int touchInputIndex, int pressMax)
{
    readonly int m_TouchInputIndex = touchInputIndex, pressMax = pressMax;
}
