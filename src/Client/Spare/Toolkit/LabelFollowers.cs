using Orrik.Host;

namespace Velmora;

/// <summary>Shows objects only while a label says something.</summary>
public class EmptyTextFollower : Component
{
    Label? observedLabel;

    /// <summary>Its own one where none is named.</summary>
    public Label? Label { get; set; }
    public List<SceneObject> ListObject { get; } = [];

    protected override void Enabled()
    {
        Label ??= Object.Get<Label>();
        if (Label == observedLabel)
            return;
        observedLabel?.TextSizeChanged -= UpdateObjects;
        observedLabel = Label;
        observedLabel?.TextSizeChanged += UpdateObjects;
    }

    protected override void Destroyed() => observedLabel?.TextSizeChanged -= UpdateObjects;

    void UpdateObjects()
    {
        foreach (var sceneObject in ListObject)
            sceneObject.Active = observedLabel!.Text != "";
    }
}

/// <summary>Says what another label says.</summary>
public class ZQ2_LabelTextDuplicator : Component
{
    /// <summary>Who repeats it; its own one where none is named.</summary>
    public Label? current_Label { get; set; }
    public Label? Target_Label { get; set; }

    /// <summary>In every frame, not only when it is shown.</summary>
    public bool UseUpdate { get; set; }

    public void DuplicateNow()
    {
        current_Label ??= Object.Get<Label>();
        if (current_Label != null && Target_Label != null)
            current_Label.Text = Target_Label.Text;
    }

    protected override void Enabled()
    {
        Target_Label?.Object.Get<VL2LabelLocalize>()?.DoLocalize();
        DuplicateNow();
    }

    protected override void Frame()
    {
        if (UseUpdate)
            DuplicateNow();
    }
}

/// <summary>Keeps its widget, usually a plate, as large as a printed text.</summary>
public class LabelTextSizeCalculator : Component
{
    public Label? targetLabel { get; set; }

    /// <summary>0 for no limit.</summary>
    public int MaxWidth { get; set; }
    public int MaxHeight { get; set; }

    protected override void Created()
    {
        if (targetLabel != null)
            Object.Get<Widget>()?.Pivot = targetLabel.Pivot;
    }

    protected override void Enabled() => Do();

    protected override void Frame() => Do();

    void Do()
    {
        if (targetLabel == null)
            return;
        Object.Position = targetLabel.Object.Position;
        var size = targetLabel.TextSize;
        Object.Get<Widget>()?.SetSize(Limit(size.Width, MaxWidth), Limit(size.Height, MaxHeight));

        static int Limit(float length, int maxLength) => maxLength > 0 ? Math.Min((int)length, maxLength) : (int)length;
    }
}

/// <summary>Fits a plate and the label on it between two widths.</summary>
public class ZQ2_TextLengthController : Component
{
    public Label? u_Label { get; set; }
    public int i_MinWidth { get; set; }
    public int i_MaxWidth { get; set; }

    protected override void Enabled()
    {
        if (u_Label is not { } label || Object.Get<Widget>() is not { } background)
            return;
        int offset = (int)(label.Object.X - Object.X);
        float width = label.Width;
        if (width <= i_MinWidth - offset)
        {
            background.Width = i_MinWidth;
            return;
        }
        label.Overflow = Overflow.Shrink;
        background.Width = width > i_MaxWidth - offset ? i_MaxWidth : width;
        label.Width = background.Width - offset;
    }
}
