using Orrik.Host;

namespace Velmora;

/// <summary>Stretches widgets to the width of the surrounding panel whenever this width changes.</summary>
public class UIWidgetResizerInPanel : Component
{
    float width = -1;

    public List<Widget> m_widgetResize { get; } = [];

    protected override void LateFrame()
    {
        if (Object.Parent?.FindInParents<Panel>() is not { } panel || panel.Region.Width == width)
            return;
        width = panel.Region.Width;
        foreach (var widget in m_widgetResize)
        {
            var anchors = widget.Object.GetOrAdd<Anchors>();
            anchors.Left = new(panel.Object);
            anchors.Right = new(panel.Object, fraction: 1, offset: 1);
            anchors.Apply();
        }
        Object.Get<Anchors>()?.Apply();
        panel.Object.Get<ScrollView>()?.ResetPosition();
    }
}

/// <summary>Makes the panel on its object as large as the surrounding panel.</summary>
public class UIWidgetResizerInPanel2 : Component
{
    protected override void Started()
    {
        if (Object.Get<Panel>() is not { } panelCur || Object.Parent?.FindInParents<Panel>() is not { } panelParent)
            return;
        panelCur.Clipping = Clipping.ConstrainOnly;
        Object.GetOrAdd<Anchors>().SetTarget(panelParent.Object);
    }
}

/// <summary>
/// Attaches the selected sides of its widget to the same targets as those of a panel, so that both move together.
/// </summary>
public class VL2SlotAnchor : Component
{
    public bool left { get; set; }
    public bool top { get; set; }
    public bool right { get; set; }
    public bool bottom { get; set; }

    /// <summary>The panel to follow. By default, it is the closest one above the component.</summary>
    public Panel? parentPanel { get; set; }

    protected override void Started()
    {
        parentPanel ??= Object.FindInParents<Panel>();
        if (parentPanel?.Object.Get<Anchors>() is not { } source)
        {
            IsEnabled = false;
            return;
        }
        Object.GetOrAdd<Widget>();
        var anchors = Object.GetOrAdd<Anchors>();
        anchors.UpdateMode = source.UpdateMode;
        if (left)
            anchors.Left = source.Left;
        if (top)
            anchors.Top = source.Top;
        if (right)
            anchors.Right = source.Right;
        if (bottom)
            anchors.Bottom = source.Bottom;
        anchors.Apply();
    }
}

/// <summary>
/// Distributes the space by which a grid is larger than the virtual screen among its cells and other widgets.
/// </summary>
public class ZQ2_AnchorResizer : Component
{
    public List<Widget> l_widget { get; } = [];

    /// <summary>Number of cells that share the space.</summary>
    public int i_ItemVaule { get; set; } = 1;

    protected override void Started() => Run(Resize());

    IEnumerator<object?> Resize()
    {
        yield return Wait.EndOfFrame; // By then, the layout has its final size.
        if (Object.Get<Grid>() is not { } grid)
            yield break;
        bool isVertical = grid.CellsPerLine != 0;
        int extraSpace = (int)(isVertical ? grid.Height - Screen.Height : grid.Width - Screen.Width);
        float cellSpace = Math.Clamp(1f / i_ItemVaule, 0.1f, 1) * extraSpace;
        if (isVertical)
            grid.CellHeight += cellSpace;
        else
            grid.CellWidth += cellSpace;
        foreach (var widget in l_widget)
            if (isVertical)
                widget.Height += extraSpace / i_ItemVaule;
            else
                widget.Width += extraSpace / i_ItemVaule;
    }
}
