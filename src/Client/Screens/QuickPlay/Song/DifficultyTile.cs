using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A chart of a song to choose: its difficulty, its level, and how well the player did.</summary>
public sealed class DifficultyTile : Shape
{
    public const float TileHeight = 186;
    const float LevelSize = 58;
    const float RangeSize = 46;
    const float GradeSize = 48;
    const float LockSize = 36;
    const float MiddleDown = 10;
    const float EndDown = 56;

    readonly Label name = Text("", Theme.Text.Chip);
    readonly Label level = Text("", LevelSize);
    readonly GradeLetter grade = new(GradeSize);
    readonly Label noGrade = Text("–", Theme.Text.Body, Theme.Controls.CheckLine);
    readonly Icon sign = new("lock", LockSize, Theme.Controls.InputHint);

    public DifficultyTile(float width, StageDifficulty difficulty)
        : base(width, TileHeight, Theme.Box, Theme.Cards.Radius)
    {
        Difficulty = difficulty;
        name.Text = new StageDifficultyConverter().DoConvertTo(difficulty);
        this.With(
            name.At(0, TileHeight / 2 - 36),
            level.At(0, MiddleDown),
            grade.At(0, -EndDown),
            noGrade.At(0, -EndDown),
            sign.At(0, -EndDown)
        );
        Object.Add<Trigger>();
        Object.Add<HeldLook>();
        Wear();
    }

    public StageDifficulty Difficulty { get; }
    public HandlerList Clicked => Object.Need<Trigger>().Clicked;

    public bool IsChosen
    {
        get;
        set
        {
            field = value;
            Wear();
        }
    }

    /// <summary>It shows that there is more to come, and takes clicks to tell why not yet.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            Wear();
        }
    }

    /// <summary>The level of a hidden chart is a secret.</summary>
    public void Show(ICommonStageBase stage, IGameRecord? record)
    {
        level.Text = Difficulty == StageDifficulty.SD_SC ? "?" : $"{stage.Level}";
        grade.Show(record?.Class ?? ClassType.MaxClassType);
        Wear();
    }

    /// <summary>For several songs at once: from the lowest level to the highest.</summary>
    public void ShowLevels(int lowest, int highest)
    {
        level.Text =
            highest == 0 ? "-"
            : lowest == highest ? $"{highest}"
            : $"{lowest}–{highest}";
        level.Size = lowest == highest ? LevelSize : RangeSize;
        level.Object.Y = -MiddleDown;
        noGrade.Text = "";
    }

    void Wear()
    {
        var color = Difficulty.Color();
        Fill = !IsChosen ? Theme.Box : color;
        Shadows = IsChosen ? [new(0, 0, SKColors.White) { Spread = 5 }, new(0, 0, color) { Spread = 10 }] : [];
        name.Color = IsChosen ? SKColors.White : color;
        level.Color =
            IsChosen ? SKColors.White
            : IsLocked ? Theme.Lists.Arrow
            : Theme.Ink;
        sign.Object.Active = IsLocked;
        grade.Object.Active = !IsLocked && grade.Text != "";
        noGrade.Object.Active = !IsLocked && grade.Text == "";
    }
}

/// <summary>The charts of a song side by side, of which one is chosen.</summary>
public sealed class DifficultyTiles : Row
{
    const float TileGap = 18;

    readonly DifficultyTile[] tiles;

    public DifficultyTiles(float width, params StageDifficulty[] difficulties)
    {
        Gap = TileGap;
        this.With(
            tiles = [
                .. difficulties.Select(difficulty => new DifficultyTile(
                    (width - (difficulties.Length - 1) * TileGap) / difficulties.Length,
                    difficulty
                )),
            ]
        );
        foreach (var tile in tiles)
            tile.Clicked.Add(() => (tile.IsLocked ? LockedTapped : Tapped)?.Invoke(tile.Difficulty));
    }

    /// <summary>
    /// A touch on an open one, also on the one that is chosen already. Whoever hears it sets <see cref="Chosen"/>.
    /// </summary>
    public event Action<StageDifficulty>? Tapped;
    public event Action<StageDifficulty>? LockedTapped;

    public IReadOnlyList<DifficultyTile> Tiles => tiles;

    public StageDifficulty Chosen
    {
        get;
        set
        {
            field = value;
            foreach (var tile in tiles)
                tile.IsChosen = tile.Difficulty == value;
        }
    }
}
