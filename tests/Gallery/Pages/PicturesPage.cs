using Orrik.Host;
using SkiaSharp;
using Velmora.Data;
using Xunit;

namespace Velmora.Gallery;

/// <summary>Pictures that arrive later: a long list of stars to throw, and one star to tap through quickly.</summary>
public sealed class PicturesPage : Page
{
    const int Count = 200, PerRow = 5;
    const float Face = 156, Gap = 14, ListHeight = 800, FigureWidth = 356, FigureHeight = 800;

    static readonly string made = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, $"../../../content/{ContentFolders.BuiltInName}/{ContentFolders.InstallPackName}"));

    readonly Resources usual = Machine.Resources;
    readonly ScrollView list = new() { Size = new(PerRow * (Face + Gap), ListHeight) };
    readonly Image figure = new() { Width = FigureWidth, Height = FigureHeight };
    readonly Label name = new() { Size = Theme.Text.Title, Color = Theme.Ink, Width = 460 };
    string[] stars = [], people = [];
    int current;

    string Folder => Path.Combine(usual.PlayerFolder, "pictures-page");

    protected internal override double Seconds => 2;

    protected override void Build()
    {
        Machine.Resources = new FolderResources(usual.ProgramFolder, Folder);
        Patcher.SetupDocumentPath();
        (stars, people) = (Fetch("Thumbnail"), Fetch("Thumbnail_a"));
        Fetch("Full");

        var rows = new EndlessList { CellLength = Face + Gap, Last = Count / PerRow - 1 };
        for (int i = 0; i < ListHeight / (Face + Gap) + 2; i++)
        {
            var row = new Row { Gap = Gap, Height = Face };
            for (int j = 0; j < PerRow; j++) row.With(new Image { Width = Face, Height = Face });
            row.Object.Add<Trigger>();
            rows.With(row);
        }
        rows.Shows += ShowRow;

        var next = Button("Next star", Look.Go, 300);
        next.Clicked.Add(Next);
        Object.With(
            new Sheet($"{Count} stars", 960, 940).At(-420, 0).With(list.With(rows).At(0, -30)),
            new Sheet("Tap quickly", 760, 940).At(490, 0).With(figure.At(-170, -30), name.At(170, 60), next.At(170, -60)));
    }

    protected override void Started()
    {
        for (int i = 0; i < 10; i++) Next();
    }

    protected override void Frame() => GiveLoadsTime();

    protected override void Destroyed()
    {
        Machine.Resources = usual;
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Whatever has arrived belongs to the last name.</summary>
    protected internal override void Check(Pixels pixels)
    {
        if (people.Length > 0) Assert.Contains(figure.Picture?.Name, (string[])[VL2Util.systemBlankSpriteName, people[current] + "_full"]);
    }

    void ShowRow(SceneObject row, int number)
    {
        foreach (var (i, face) in row.AllBelow<Image>(inactive: true).Index())
        {
            if (stars.Length == 0) continue;
            var star = stars[(number * PerRow + i) * 7 % stars.Length];
            VL2Util.SetCharacterThumnailSprite(face, new(new NewCharacterBase { AtlasName = star, SpriteName = star }, null));
        }
    }

    void Next()
    {
        if (people.Length == 0)
        {
            name.Text = "No content has been made yet";
            return;
        }
        current = (current + 1) % people.Length;
        name.Text = people[current].Split('_')[1].ToUpperInvariant();
        VL2Util.SetCharacterFullImage(figure, people[current], costume: null);
    }

    /// <summary>Puts the made bundles of a folder where the game has them after an update; answers their stars.</summary>
    static string[] Fetch(string folder)
    {
        var path = $"{PatchPlatformHelper.GetPlatformPath(PatchPlatformHelper.Current)}Atlases/Character/{folder}";
        var (source, target) = (Path.Combine(made, path), PathHelper.GetLocalPathForRemoteFolder(path, isTempFile: false));
        Directory.CreateDirectory(target);
        if (!Directory.Exists(source)) return [];
        foreach (var file in Directory.GetFiles(source)) File.Copy(file, Path.Combine(target, Path.GetFileName(file)), overwrite: true);
        string ending = folder.EndsWith("_a") ? "_a" : "";
        return [.. Directory.GetFiles(source).Select(Path.GetFileNameWithoutExtension).Select(star => star![..^ending.Length]).Order(StringComparer.Ordinal)];
    }
}
