using Orrik.Host;

namespace Velmora;

/// <summary>A list cell for tests, which shows the name and the index of its item.</summary>
public sealed class TestCell : UIReuseScrollViewCell
{
    readonly Label label;
    int index;

    public TestCell(float width, float height)
    {
        label = Text("", Theme.FontSizes.Body);
        Object.With(new Shape(width, height, Theme.BoxColor, Theme.Cards.BoxRadius).With(label));
    }

    public override int Index => index;

    public override void UpdateData(IReuseCellData? cellData)
    {
        if (cellData is not ItemCellData item)
            return;
        index = item.Index;
        label.Text = $"{item.ImgName} {item.Index}";
    }
}
