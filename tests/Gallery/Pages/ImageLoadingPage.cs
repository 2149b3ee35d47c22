using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Images that are loaded in the background: a long list of stars to scroll quickly, and a large star to replace
/// quickly.
/// </summary>
public sealed class ImageLoadingPage : Page
{
    const int Count = 200;
    const int PerRow = 5;
    const float FaceSize = 156;
    const float Gap = 14;
    const float ListHeight = 800;
    const float FigureWidth = 356;
    const float FigureHeight = 800;

    readonly SampleGame game = new();
    readonly ScrollView list = new() { Size = new(PerRow * (FaceSize + Gap), ListHeight) };
    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Label name = new()
    {
        Size = Theme.FontSizes.Title,
        Color = Theme.TextColor,
        Width = 340,
    };
    int starIndex;

    IReadOnlyList<NewCharacterBase> Stars => game.Tables.CharacterManager.GetReadOnlyCharacterBaseList();

    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Build()
    {
        var rows = new VirtualizedList { CellLength = FaceSize + Gap, LastIndex = Count / PerRow - 1 };
        for (int i = 0; i < ListHeight / (FaceSize + Gap) + 2; i++)
        {
            var row = new Row { Gap = Gap, Height = FaceSize };
            for (int j = 0; j < PerRow; j++)
                row.With(new Image { Width = FaceSize, Height = FaceSize });
            row.Object.Add<Trigger>();
            rows.With(row);
        }
        rows.CellChanged += ShowRow;

        Object.With(
            new TitledCard($"{Count} stars", 960, 940).At(-420, 0).With(list.With(rows).At(0, -30)),
            new TitledCard("Tap quickly", 760, 940)
                .At(490, 0)
                .With(
                    figure.At(-170, -30),
                    name.At(170, 60),
                    Button("Next star", ButtonStyles.Primary, 300).OnClick(ShowNextStar).At(170, -60)
                )
        );
    }

    protected override void Started()
    {
        for (int i = 0; i < 10; i++)
            ShowNextStar();
    }

    protected override void Destroyed() => game.Dispose();

    /// <summary>The large image belongs to the last star, or is not loaded yet.</summary>
    protected internal override void Check(Pixels pixels) =>
        Assert.Contains(
            figure.Texture?.Name,
            (string[])[VL2Util.systemBlankSpriteName, Stars[starIndex].SpriteName + "_full"]
        );

    void ShowRow(SceneObject row, int number)
    {
        foreach (var (i, face) in row.FindAllInChildren<Image>(includeInactive: true).Index())
        {
            int star = (number * PerRow + i) * 7 % Stars.Count; // The factor mixes the order of the stars.
            VL2Util.SetCharacterThumnailSprite(face, new(Stars[star], null));
        }
    }

    void ShowNextStar()
    {
        starIndex = (starIndex + 1) % Stars.Count;
        name.Text = game.Tables.CharacterManager.GetCharacterName(Stars[starIndex].Id);
        VL2Util.SetCharacterFullImage(figure, Stars[starIndex].Id, costume: null);
    }
}
