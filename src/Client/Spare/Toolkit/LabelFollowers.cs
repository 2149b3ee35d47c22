using Orrik.Host;

namespace Velmora;

/// <summary>Hides objects while a label is empty.</summary>
public class EmptyTextFollower : Component
{
    Label? observedLabel;

    /// <summary>The observed label. By default, it is the one on the component's own object.</summary>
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

/// <summary>Copies the text of another label.</summary>
public class ZQ2_LabelTextDuplicator : Component
{
    /// <summary>The label that receives the text. By default, it is the one on the component's own object.</summary>
    public Label? current_Label { get; set; }

    /// <summary>The label whose text is copied.</summary>
    public Label? Target_Label { get; set; }

    /// <summary>Whether to copy the text in every frame, and not only when the component is enabled.</summary>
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

/// <summary>Keeps the widget on its object, usually a background, at the position and size of a text.</summary>
public class LabelTextSizeCalculator : Component
{
    public Label? targetLabel { get; set; }

    /// <summary>Maximum width. 0 means no limit.</summary>
    public int MaxWidth { get; set; }

    /// <summary>Maximum height. 0 means no limit.</summary>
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

/// <summary>Adjusts a background and the label on it to the text, between a minimum and a maximum width.</summary>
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
