/*
 * Shows star pictures that may arrive well after they are requested. The list has a few row
 * objects that EndlessList reuses, calling ShowRow to fill one for a given row number. Next
 * advances one large figure and its name; Started calls it ten times at once, so that requests
 * overtake each other. Check then accepts only the blank picture or that of the last star.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>Pictures that arrive later: a long list of stars to throw, and one star to tap through quickly.</summary>
public sealed class PicturesPage : Page
{
    const int Count = 200;
    const int PerRow = 5;
    const float Face = 156;
    const float Gap = 14;
    const float ListHeight = 800;
    const float FigureWidth = 356;
    const float FigureHeight = 800;

    readonly SampleWorld world = new();
    readonly ScrollView list = new() { Size = new(PerRow * (Face + Gap), ListHeight) };
    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Label name = new()
    {
        Size = Theme.Text.Title,
        Color = Theme.Ink,
        Width = 340,
    };
    int shown;

    IReadOnlyList<NewCharacterBase> Stars => world.Tables.CharacterManager.GetReadOnlyCharacterBaseList();

    protected internal override double Seconds => 2;

    protected override void Build()
    {
        // 200 stars in rows of 5 give 40 rows, numbered 0 to 39.
        var rows = new EndlessList { CellLength = Face + Gap, Last = Count / PerRow - 1 };
        // 800 / 170 is about 4.7, and 2 more gives 6.7, so seven rows are made: enough to fill the
        // view while rows at its edges are partly visible.
        for (int i = 0; i < ListHeight / (Face + Gap) + 2; i++)
        {
            var row = new Row { Gap = Gap, Height = Face };
            for (int j = 0; j < PerRow; j++)
                row.With(new Image { Width = Face, Height = Face });
            row.Object.Add<Trigger>();
            rows.With(row);
        }
        rows.Shows += ShowRow;

        Object.With(
            new Sheet($"{Count} stars", 960, 940).At(-420, 0).With(list.With(rows).At(0, -30)),
            new Sheet("Tap quickly", 760, 940)
                .At(490, 0)
                .With(figure.At(-170, -30), name.At(170, 60), Button("Next star", Look.Go, 300).Then(Next).At(170, -60))
        );
    }

    protected override void Started()
    {
        for (int i = 0; i < 10; i++)
            Next();
    }

    protected override void Destroyed() => world.Dispose();

    /// <summary>Whatever has arrived belongs to the last name.</summary>
    protected internal override void Check(Pixels pixels) =>
        Assert.Contains(
            figure.Picture?.Name,
            (string[])[VL2Util.systemBlankSpriteName, Stars[shown].SpriteName + "_full"]
        );

    void ShowRow(SceneObject row, int number)
    {
        // Steps through the stars by 7, so neighbors are not simply consecutive entries: row 2,
        // column 3 gives 13 * 7 = 91, wrapped at the number of stars. Inactive images are
        // included, so that the index remains the column.
        foreach (var (i, face) in row.AllBelow<Image>(inactive: true).Index())
            VL2Util.SetCharacterThumnailSprite(face, new(Stars[(number * PerRow + i) * 7 % Stars.Count], null));
    }

    void Next()
    {
        // Moves on before the request and wraps to 0 after the last star. Check reads the same
        // index.
        shown = (shown + 1) % Stars.Count;
        name.Text = world.Tables.CharacterManager.GetCharacterName(Stars[shown].Id);
        VL2Util.SetCharacterFullImage(figure, Stars[shown].Id, costume: null);
    }
}
