using Orrik.Host;

namespace Velmora;

partial class Toast
{
    /// <summary>Drawn above popups and transitions.</summary>
    const int Depth = 8000;
    const float MiddleTop = 118;
    const float BottomTop = 890;

    /// <summary>The right edge of toasts at the bottom. They don't hide the buttons of popups on the right.</summary>
    const float BottomRight = 150;

    Column MiddleToastTable = null!;
    BottomToast BottomToast = null!;

    protected override void Build()
    {
        Object.Add<Panel>().Depth = Depth;
        MiddleToastTable = new Column { Gap = Theme.ListGap, Pivot = Pivot.Top }.At(0, Screen.Height / 2f - MiddleTop);
        BottomToast = new BottomToast { Pivot = Pivot.TopRight }.At(BottomRight, Screen.Height / 2f - BottomTop);
        BottomToast.Object.Active = false;
        Object.With(MiddleToastTable, BottomToast);
    }
}
